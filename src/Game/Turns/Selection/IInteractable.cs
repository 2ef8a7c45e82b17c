namespace Tarnwick;

/// <summary>Notices the pointer.</summary>
public interface IInteractable
{
    void OnHoverEnter();
    void OnHoverExit();
    void OnClick();
}
