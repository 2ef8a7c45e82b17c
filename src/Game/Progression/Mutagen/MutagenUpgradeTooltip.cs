/*
 * Makes the markup that a slot button's tooltip shows. The button adds this component and sets its
 * slot on creation; the first step then hands GetTooltip itself, not a finished text, to the
 * object's Tooltip. Each call therefore reads the slot anew, so the requirement's colour follows
 * the prerequisites as they stand.
 */
using Game.Mutagen;

namespace Game;

/// <summary>Words the tooltip of a slot's button.</summary>
public sealed class MutagenUpgradeTooltip : Component
{
    public MutagenUpgradeSlotUI? slot { get; set; }

    protected override void OnFirstStep() => (Get<Tooltip>().OrNone() ?? Object.Add<Tooltip>()).getTooltip = GetTooltip;

    /// <summary>
    /// The order matters: each test relies on those before it, so slot, place and upgrade are known
    /// before their members are read. An upgrade with a tooltip but no effects stops at the first
    /// "no unit" message.
    /// </summary>
    public string GetTooltip() =>
        !slot.Alive() ? "tooltip error - no slot ui :("
        : slot.mutagenUpgradeSlot.OrNone() is not { } place ? "tooltip error - no slot :'("
        : place.upgrade.OrNone() is not { } upgrade ? "tooltip error - no upgrade :''("
        : upgrade.tooltip == "" ? "Nobody has written a tooltip for this upgrade yet."
        : upgrade.effects.Count == 0 ? "Mutagen ugrade has no unit it affects!"
        : !upgrade.unit.Alive() ? "Mutagen ugrade has no unit it affects! (2)"
        : $"<template=mutagen><tooltip=name>{upgrade.TranslatedName}</tooltip><tooltip=mechanics>{upgrade.TranslatedTip}</tooltip>"
            + $"<tooltip=flavour>{upgrade.TranslatedFlavour}</tooltip><tooltip=requirements>{Requirements(place)}</tooltip></template>";

    /// <summary>Names only the first of them.</summary>
    static string Requirements(MutagenUpgradeSlot place) =>
        place.prerequisites.GetSafe(0).OrNone()?.upgrade.OrNone() is { } needed
            ? HudText.RedUnless(place.ArePrerequistitesMet(), $"{LocaliseUtil.GetTerm("ui/mutagen/requires")}: {needed.TranslatedName}") + "\n"
            : "";
}
