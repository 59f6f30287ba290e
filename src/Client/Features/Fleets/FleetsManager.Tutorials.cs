using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.FleetManagement;

/// <summary>What some ships can do is explained once, with the player's first of them.</summary>
public partial class FleetsManager
{
    /// <summary>Explains ships that strengthen others.</summary>
    [Stored] SlideShowDialogContext _brisendaBuiltSlideshowDialogContext;

    /// <summary>Explains what has strengthened a ship.</summary>
    [Stored] SlideShowDialogContext _brisendaSupportReceivedSlideshowDialogContext;

    /// <summary>Explains ships that weaken hostiles.</summary>
    [Stored] SlideShowDialogContext _debufferBuildSlideshowDialogContext;

    /// <summary>Explains ships that strengthen others for an armada.</summary>
    [Stored] SlideShowDialogContext _grendaxBuiltSlideShowDialogContext;

    /// <summary>Explains ships that strengthen all fleets around.</summary>
    [Stored] SlideShowDialogContext _ulmoraBuiltSlideShowDialogContext;

    /// <summary>Explains ships that scan deeply.</summary>
    [Stored] SlideShowDialogContext _corlithBuiltSlideShowDialogContext;

    /// <summary>Explains ships that can hide.</summary>
    [Stored] SlideShowDialogContext _cloakBoughtSlideshowDialogContext;

    IEnumerable<(ActivatedAbilityType Ability, SlideShowDialogContext Dialog)> Explained =>
    [
        (ActivatedAbilityType.SupportShip, _brisendaBuiltSlideshowDialogContext),
        (ActivatedAbilityType.DebuffShip, _debufferBuildSlideshowDialogContext),
        (ActivatedAbilityType.ArmadaSupport, _grendaxBuiltSlideShowDialogContext),
        (ActivatedAbilityType.SystemWideBuff, _ulmoraBuiltSlideShowDialogContext),
        (ActivatedAbilityType.SystemWideSupremeBuff, _ulmoraBuiltSlideShowDialogContext),
        (ActivatedAbilityType.Reveal, _corlithBuiltSlideShowDialogContext),
        (ActivatedAbilityType.DeepScan, _corlithBuiltSlideShowDialogContext),
        (ActivatedAbilityType.Cloaking, _cloakBoughtSlideshowDialogContext)
    ];

    public SlideShowDialogContext? TryGetShipBuiltSlideshowContext(InventoryItem shipItem) => TryGetSlideshowContext(shipItem.HullSpec);

    /// <summary>What to show after the player got a ship with an ability, or taught it one. Null when it is known already.</summary>
    /// <param name="taught">Null for any that it has.</param>
    public SlideShowDialogContext? TryGetSlideshowContext(HullSpec? hull, ActivatedAbilityType? taught = null)
    {
        var (ability, dialog) = Explained.FirstOrDefault(explained => (taught ?? explained.Ability) == explained.Ability
            && ActivatedAbilityManager.Instance.HasAbility(hull, explained.Ability) && !explained.Dialog.IsViewed());
        return dialog == null ? null : About(dialog, hull!, ability);
    }

    /// <summary>Ships that weaken hostiles; also explained where what they bring home is taken apart, to players without one, too.</summary>
    public void ShowSkorrelBuildTutorial()
    {
        if (GetAllPlayerShips().Select(static ship => ship.Hull).Concat(SpecService.HullIds.Select(SpecService.GetHull)).FirstOrDefault(Disrupts) is { } hull)
            SectionID.SlideShowDialog.Enter(About(_debufferBuildSlideshowDialogContext, hull, ActivatedAbilityType.DebuffShip));
    }

    /// <summary>Once, and only to whoever has such a ship: nobody else would know what it is about.</summary>
    public void TryShowSkorrelBuiltTutorial()
    {
        if (!_debufferBuildSlideshowDialogContext.IsViewed() && GetAllPlayerShips().Exists(static ship => Disrupts(ship.Hull)))
            ShowSkorrelBuildTutorial();
    }

    static bool Disrupts(HullSpec? hull) => ActivatedAbilityManager.Instance.HasAbility(hull, ActivatedAbilityType.DebuffShip);

    /// <summary>The slides name the ship, and the button to press.</summary>
    static SlideShowDialogContext About(SlideShowDialogContext dialog, HullSpec hull, ActivatedAbilityType ability)
    {
        return dialog.With(Named("ship_name_{0}", "ships", hull.IdRefs.LocaId), Named("asa_ability_name_{0}", "hud", ActivatedAbilityManager.Instance.GetActivatedAbilityLocaId(ability)));

        static LocaleTextContext Named(string identifier, string category, long number) => new(identifier, category) { OverrideBaseIdentifier = true, IdentifierParameters = [number] };
    }

    /// <summary>Whoever left the game in the middle of it sees it again.</summary>
    void OnSectionChangeCompleted(SectionStatus status)
    {
        if (status.PreviousSection != SectionID.Login)
            return;

        Sections.OnSectionChangeCompleted -= OnSectionChangeCompleted;
        var dialog = GetAllPlayerShips().Select(ship => TryGetSlideshowContext(ship.Hull)).Append(_brisendaSupportReceivedSlideshowDialogContext)
            .FirstOrDefault(static dialog => dialog != null && dialog.IsStarted() && !dialog.IsViewed());
        if (dialog != null)
            SectionID.SlideShowDialog.Enter(dialog);
    }

    /// <summary>Explains the effect where the player can see it.</summary>
    void OnStatusEffectAdded(StatusEffect effect)
    {
        if (effect.EffectType == StatusEffectType.Supported && MapView.IsInSection && !_brisendaSupportReceivedSlideshowDialogContext.IsViewed()
            && Deployments.GetDeployedFleet(effect.EntityId) is { IsLocalPlayer: true })
            SectionID.SlideShowDialog.Enter(_brisendaSupportReceivedSlideshowDialogContext);
    }
}
