/// <summary>Has a say in whether its object can be selected.</summary>
public interface ISelectableCondition
{
    bool AllowSelection();
}
