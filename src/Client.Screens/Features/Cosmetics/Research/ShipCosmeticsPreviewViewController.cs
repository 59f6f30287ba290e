using System.Linq;

namespace Vantro.Orvex.Cosmetics;

/// <summary>A look that can be researched: on its ship, with what it takes, until the player has it.</summary>
public class ShipCosmeticsPreviewViewController : ShipCosmeticsViewController<CosmeticResearchProjectContext>, IActionForwarder, IDataContextProvider
{
    static readonly int IsResearchComplete = NameHash.Of("IsResearchComplete");

    [Stored] Animator _animator;
    [Stored] ActionElementWidget _actionElementWidget;
    [Stored] GenericHudResourcesWidget _hudResourcesWidget;

    /// <summary>Stands above what is said of a look for a ship that this game doesn't know.</summary>
    [Stored] TextLocalizer _about;

    /// <summary>Says which ships can wear it.</summary>
    [Stored] TextLocalizer _fits;

    /// <summary>Says what ships learn with it.</summary>
    [Stored] TextLocalizer _ability;

    /// <summary>Says how ships come to wear it.</summary>
    [Stored] TextLocalizer _yours;
    [Stored] ActivatedShipAbilitiesSettings _shipAbilitiesSettings;

    IActionHandler IActionForwarder.Actions => Hub.ResearchManager;

    static SpecManager Specs => SpecManager.Instance;

    /// <summary>The ability that its ship learns with it; null for a mere look.</summary>
    long? Learnt => CanvasContext.Cosmetic is { HullId: >= 0 and var id } && Specs.GetHull(id) is { } hull
        ? hull.AbilityUnlockResearchIds.Where(ability => ability.Value == CanvasContext.ResearchProject.Id).Select(static ability => (long?)ability.Key).FirstOrDefault()
        : null;

    protected override void AboutToShow()
    {
        if (CanvasContext?.Cosmetic is not { } cosmetic)
        {
            Debug.LogErrorFormat("{0}::AboutToShow() - Canvas context is invalid", GetType().FullName);
            return;
        }

        ShowLook(cosmetic, cosmetic.Slot, cosmetic.HullId, null);
        ShowWhoWearsIt(cosmetic.HullId);
        ShowWhatItBrings(cosmetic);
        _actionElementWidget.Present(this, CanvasContext.ResearchProject);
        Hear(CanvasContext.ResearchProject.DirtyFlagsObservable, ResearchProjectReactiveEventHandler);
        ShowProgress();
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _actionElementWidget.Drop();
        _hudResourcesWidget.Drop();
    }

    void ShowWhoWearsIt(long hullId)
    {
        var (texts, hull) = (_shipCosmeticsLocaleSettings, hullId < 0 ? null : Specs.GetHull(hullId));
        var isUnknown = hullId >= 0 && hull == null;
        _about.SetShown(isUnknown);
        if (isUnknown)
            _about.SetContext(texts.ShipCosmeticsPreviewInfoTitleContext);
        _fits.SetContext(isUnknown ? texts.ShipCosmeticsPreviewInfoBodyContext
            : hull == null ? texts.ShipCosmeticsPreviewInfoBodyNoHullContext
            : new LocaleTextContext(texts.ShipCosmeticsPreviewInfoBodyHasHullContext) { TextParameters = [new LocaleTextContext(texts.ShipNameContext) { IdentifierParameters = [hull.IdRefs.LocaId] }] });
    }

    void ShowWhatItBrings(Cosmetic cosmetic)
    {
        _yours.SetContext(cosmetic.Slot is Cosmetic.CosmeticSlot.Ship_Cloaking or Cosmetic.CosmeticSlot.Ship_Ability_Refit
            ? _shipCosmeticsLocaleSettings.UnlockedCloakingTooltipDescriptionContext
            : _shipCosmeticsLocaleSettings.UnlockedTooltipDescriptionContext);

        _ability.SetShown(Learnt != null);
        if (Learnt is not { } ability
            || !_shipAbilitiesSettings.TryGetStyleContextAndLocaleSettings(ActivatedAbilityManager.Instance.GetActivatedAbilityType(ability), out _, out var texts))
            return;

        object[] number = [_shipAbilitiesSettings.GetAbilityLocaId(ability)];
        _ability.SetContext(new LocaleTextContext(_shipCosmeticsLocaleSettings.AbilityContext)
        {
            TextParameters = [new LocaleTextContext(texts.AbilityName) { IdentifierParameters = number }, new LocaleTextContext(texts.AbilityDescription) { IdentifierParameters = number }]
        });
    }

    void ResearchProjectReactiveEventHandler(int dirtyFlags)
    {
        if ((dirtyFlags & ResearchProject.DirtyFlagsConsts.Level) == 0)
            return;

        ShowProgress();
        if (Learnt is { } ability && FleetsManager.Instance.TryGetSlideshowContext(
                Specs.GetHull(CanvasContext.Cosmetic!.HullId), ActivatedAbilityManager.Instance.GetActivatedAbilityType(ability)) is { } dialog)
            SectionID.SlideShowDialog.Enter(dialog);
    }

    void ShowProgress()
    {
        _animator.SetBoolSafe(IsResearchComplete, CanvasContext.IsResearchComplete);
        _hudResourcesWidget.Present(this,
            GenericHudResourcesData.WithHardCurrency(PlayerResourcesManager.Instance.GetDefaultHUDResourcesWithCaps(true, CanvasContext.ResearchProject.Generation, false)));
    }
}
