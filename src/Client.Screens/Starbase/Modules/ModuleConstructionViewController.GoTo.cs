using System;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase.UI;

/// <summary>Leads from a built module into the part of the game that it opens.</summary>
public partial class ModuleConstructionViewController
{
    [Stored] GenericButtonWidget _goToButtonWidget;
    [Stored] NotificationPipWidget _goToButtonPipWidget;
    [Stored] GenericButtonContext _goToButtonContext = null!;
    [Stored] GoToButtonConfig[] _goToModulesConfiguration = [];

    /// <summary>Works while the button needs an alliance: it offers to find one.</summary>
    [Stored] TooltipActionTrigger _disabledActionTooltip;
    [Stored] ActionLocaleSetting _joinAllianceActionLocaleSetting;

    GoToButtonConfig? _activeGoToConfig;

    void UpdateGoToButtonState()
    {
        _activeGoToConfig = Module.CurrentLevel > 0 ? _goToModulesConfiguration.FirstOrDefault(entry => entry.ModuleID == Module.ModuleID && SectionSceneChangeController.IsOpen(entry.GoToSectionId)) : null;
        if (_activeGoToConfig is { } place)
        {
            _goToButtonContext.MainTextContext?.IdentifierParameters = [place.ModuleID];
            var needsAlliance = place.ModuleID == ModuleIDConsts.ArmadaBuilding && LocalPlayer.Profile?.Alliance == null;
            _goToButtonWidget.OverrideInteractable(!needsAlliance);
            _disabledActionTooltip.Enabled = needsAlliance;
            _disabledActionTooltip.SetupAction(AllianceManager.Instance, new AllianceManager.JoinAllianceActionData(), _joinAllianceActionLocaleSetting, []);

            _goToButtonWidget.OverrideTextContext(_goToButtonContext.MainTextContext);
            OnClick(_goToButtonWidget, OnGoToButtonClicked);
        }

        _screenStateAnimator.SetBoolSafe(GoToButtonVisibleHash, _activeGoToConfig != null);
    }

    void ReleaseGoToButton()
    {
        _activeGoToConfig = null;
        _goToButtonWidget.ReleaseDataContext();
    }

    void OnGoToButtonClicked()
    {
        if (_activeGoToConfig is not { } place)
            return;
        if (place.ModuleID == ModuleIDConsts.WaveDefenseBuildingId)
            SectionID.Shop_MainFactions.Enter(FactionIDConsts.WaveDefenseFactionId);
        else if (place.ModuleID == ModuleIDConsts.ArmoryModuleId)
            place.GoToSectionId.Enter(new ShipCosmeticsResearchContext { SelectedTabIndex = ShipCosmeticsResearchContext.RefitsTab });
        else
            place.GoToSectionId.Enter();
    }

    [Serializable]
    public class GoToButtonConfig
    {
        [Stored] public int ModuleID;
        [Stored] public SectionID GoToSectionId;
    }
}
