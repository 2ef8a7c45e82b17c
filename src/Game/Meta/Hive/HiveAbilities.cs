using Brisko.Widget;

/// <summary>The hive's page on which the chosen creature gains levels and abilities. It always opens on the levels.</summary>
public sealed class HiveAbilities : Widget
{
    /// <summary>The row of abilities' tiles.</summary>
    public MutagenMenuAbilities MutagenMenuAbilities = null!;

    /// <summary>Says, beside the prices, that who fights in a saved battle gains nothing from what is bought.</summary>
    public SceneObject? waitingBattle;

    /// <summary>The page's parts, for the lesson that brings one at a time before the overlay.</summary>
    public readonly AbilitiesContainer AbilitiesContainerObj = new();

    public override void Show(bool IsPlayTween)
    {
        base.Show(IsPlayTween);
        waitingBattle.OrNone()?.SetActive(!string.IsNullOrEmpty(PlayerState.Instance.UserSavedLevel.SaveFileName));
        if (StoreController.Instance.OrNone()?.SelectedEntity.OrNone() is not { } creature)
            return;
        MutagenMenuAbilities.InitMainCharacter(new() { Entity = creature });
        MutagenMenuAbilities.MainCharacter.ShowPlayerUnitUpgradeView();
    }

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas)
    {
        base.Hide(IsPlayTween, setActive, disableCanvas);
        StoreController.Instance.OrNone()?.RevealAllEntities(false);
    }
}

public sealed class AbilitiesContainer
{
    /// <summary>Holds the tiles.</summary>
    public SceneObject abilitiesContainer = null!;

    /// <summary>Carries the <see cref="PlayerUnitUpgradeView"/>.</summary>
    public SceneObject playerUnitUpgradeView = null!;

    /// <summary>The panel of one ability, and the object in it that carries the <see cref="AbilityDescriptionView"/>.</summary>
    public SceneObject abilityDescriptionPanel = null!, abilityDescriptionView = null!;

    /// <summary>Dims all that lies behind it.</summary>
    public SceneObject abilitiesOverlay = null!;
}
