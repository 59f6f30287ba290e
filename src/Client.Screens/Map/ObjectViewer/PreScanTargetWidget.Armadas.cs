using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Combat;

/// <summary>Against some targets the player calls others, with an own fleet as the first to join.</summary>
public partial class PreScanTargetWidget
{
    const string ArmadaTexts = "armadas";
    const int OthersGather = 1;

    /// <summary>What it takes, beside the panel.</summary>
    [Stored] VisibilityController _armadaVisibilityController;
    [Stored] ArmadaLocaleSettings _armadaLocaleSettings;
    [Stored] NavigationArmadaSettings _sharedSettings;
    [Stored] TextLocalizer _armadaCategoryName;
    [Stored] TextLocalizer _armadaInfo;
    [Stored] SceneObject _costContainer;

    /// <summary>What the price is for.</summary>
    [Stored] TextLocalizer _costContainerTitle;
    [Stored] SimpleTimerWidget _armadaCountDownTimer;

    /// <summary>What the player has of the price.</summary>
    [Stored] ResourceWidget _armadaResourceWidget;
    [Stored] GenericButtonWidget _armadaAttackButton;
    [Stored] GenericButtonWidget _cancelArmadaAttackButton;

    /// <summary>Counts down to the end of the armadas at the same gate.</summary>
    TimerDataContext? _groupTimer;

    void ListenForArmadas(bool isOn)
    {
        if (!isOn)
            FollowGroup(null);
        else
            _armadaAttackButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(ArmadaManager.CreateArmadaCategoryHash);
        _scanEngageButtonsWidget.ArmadaButtonClickedEvent -= ShowArmada;
        if (isOn)
            _scanEngageButtonsWidget.ArmadaButtonClickedEvent += ShowArmada;

        Listen(_armadaAttackButton, OnArmadaAttackClicked);
        Listen(_cancelArmadaAttackButton, HideArmada);

        void Listen(GenericButtonWidget? button, System.Action handler)
        {
            if (button == null)
                return;
            button.UnsubscribeFromOnClick(handler);
            if (isOn)
                button.SubscribeToOnClick(handler);
        }
    }

    void ShowArmada()
    {
        if (_battleTargetData is not { } target)
            return;

        HidePopout(_rewardsVisibilityController);
        var (texts, state) = (_armadaLocaleSettings, Armadas.GetRequirementState(target));
        var isMissingSomething = state is ArmadaRequirementState.NoAlliance or ArmadaRequirementState.MissingArmadaBuilding or ArmadaRequirementState.AllianceStarbaseNotDeployed
            or ArmadaRequirementState.PVPLocked;
        var group = target.IsMtaNode ? MultitargetArmadas.GetArmadaAttackForGroup(target.MtaId) : null;
        _armadaCategoryName.SetContext(texts.GetArmadaTitle(target.ArmadaCategory, target.IsMtaNode));
        ShowPrice(target, texts, isMissingSomething);
        if (!isMissingSomething)
            _armadaCountDownTimer.Present(DataProvider, group?.TimerDataContext ?? target.ArmadaCountdownTimer);

        var (info, button) = WordsFor(state, target, texts);
        _armadaInfo.SetContext(info);
        _armadaAttackButton.Present(DataProvider, new GenericButtonContext(button) { Interactable = state != ArmadaRequirementState.PVPLocked });
        if (!isMissingSomething && target.CreateArmadaCost is { } price)
            _armadaAttackButton.OverrideResourceContext(price.Cost);

        _armadaVisibilityController.Show();
        FollowGroup(group);
    }

    void ShowPrice(BattleTargetData target, ArmadaLocaleSettings texts, bool isMissingSomething)
    {
        _costContainer.SetActive(!isMissingSomething);
        _costContainerTitle.SetShown(!isMissingSomething);
        _costContainerTitle.SetContext(target.IsAllianceStarbase ? texts.ASBArmadaAttackCostTitle : texts.GetArmadaCostContainerTitle(target.ArmadaCategory, target.IsMtaNode));
        var owned = isMissingSomething ? null : target.CreateArmadaCost?.Owned;
        _armadaResourceWidget.SetShown(owned != null);
        _armadaResourceWidget.Present(DataProvider, owned);
    }

    static (LocaleTextContext Info, GenericButtonContext Button) WordsFor(ArmadaRequirementState state, BattleTargetData target, ArmadaLocaleSettings texts) => state switch
    {
        ArmadaRequirementState.MissingArmadaBuilding => (target.IsAllianceStarbase ? texts.ASBArmadaInfoNoBuilding : texts.RegularArmadaInfoNoBuilding, texts.ArmadaActionNoModuleContext),
        ArmadaRequirementState.NoAlliance => (target.IsAllianceStarbase ? texts.ASBArmadaInfoNoAlliance : texts.RegularArmadaInfoNoAlliance, texts.ArmadaActionNoAllianceContext),
        ArmadaRequirementState.PVPLocked => (texts.ASBArmadaInfoPVPLocked, texts.ASBArmadaActionPvpLocked),
        ArmadaRequirementState.AllianceStarbaseNotDeployed => (texts.ASBArmadaInfoNotDeployed, texts.ASBArmadaActionNotDeployedContext),
        _ when target.IsAllianceStarbase => (texts.ASBArmadaInfoNoError, texts.ASBArmadaAttackButtonContext),
        _ => (target.IsStarbase ? texts.StationArmadaInfoNoError : texts.GetArmadaInfoNoError(target.ArmadaCategory, target.IsMtaNode), texts.GetArmadaButtonContext(target.ArmadaCategory, target.IsMtaNode))
    };

    void HideArmada()
    {
        FollowGroup(null);
        HidePopout(_armadaVisibilityController);
    }

    /// <summary>Shortly before the others at the gate attack, nobody can be called there any more.</summary>
    void FollowGroup(ArmadaAttack? armada)
    {
        _groupTimer?.DirtyFlagsObservable.Unsubscribe(OnGroupTimeChanged);
        _groupTimer = armada?.TimerDataContext;
        _groupTimer?.DirtyFlagsObservable.Subscribe(OnGroupTimeChanged);
    }

    void OnGroupTimeChanged(int flags)
    {
        if (_battleTargetData is { IsMtaNode: true } target && MultitargetArmadas.IsArmadaAboutToStart(target))
            HideArmada();
    }

    void OnArmadaAttackClicked()
    {
        if (_battleTargetData is not { } target || Fleets.GetSelectedFleetData() is not { } fleet)
            return;

        switch (Armadas.GetRequirementState(target))
        {
            case ArmadaRequirementState.NoAlliance:
                SectionID.Alliance_Join.Enter();
                break;
            case ArmadaRequirementState.MissingArmadaBuilding when !target.IsAllianceStarbase:
                ModuleDetailSectionDirector.RequestSectionChangeToModuleWithHistory(ModuleIDConsts.ArmadaBuilding);
                break;
            case ArmadaRequirementState.MissingArmadaBuilding:
                AllianceStation.TrySectionChangeToModule(AllianceStation.GetCombatBuildingModuleData());
                break;
            case ArmadaRequirementState.AllianceStarbaseNotDeployed:
                SectionID.Alliance_Starbase_Management.Enter();
                break;
            case ArmadaRequirementState.AllianceStarbaseTargetedByAnotherAssault:
                MessageBox.Show(MessageBoxContext.Message(_armadaLocaleSettings.AllianceStarbaseTargetedByAnotherAssaultMessageTitle,
                    _armadaLocaleSettings.AllianceStarbaseTargetedByAnotherAssaultMessageDescription));
                HideArmada();
                break;
            case not ArmadaRequirementState.NoError:
                GiveUpArmada();
                break;
            default:
                if (fleet.ArmadaAttack != null)
                    Fleets.ShowSwitchArmadaMessage(() => CreateArmada(target, fleet, false), FleetsManager.IsThere(target));
                else
                    CreateArmada(target, fleet, false);
                break;
        }
    }

    /// <summary>The button that led here says why.</summary>
    void GiveUpArmada()
    {
        HideArmada();
        _scanEngageButtonsWidget.RefreshAppearance();
    }

    /// <param name="fleet">It goes there, also when the player has chosen another one by then.</param>
    void CreateArmada(BattleTargetData target, FleetPlayerData fleet, bool force)
    {
        // Somebody of the alliance may have called one while the player was asked.
        if (Armadas.GetRequirementState(target) != ArmadaRequirementState.NoError)
        {
            GiveUpArmada();
            return;
        }

        // The server would ask only once the price is bought.
        if (!force && Armadas.IsTargeted(target))
        {
            AskToCompete(target, fleet);
            return;
        }

        SemaphoreManager.RaiseSemaphore(ArmadaManager.CreateArmadaCategoryHash);
        Armadas.CreateArmada(target, new CallbackContainer<ArmadaAttack>(armada =>
        {
            SemaphoreManager.ClearSemaphore(ArmadaManager.CreateArmadaCategoryHash, SemaphoreManager.Reason.Success);
            Armadas.SendArmadaCreationMessageToAllianceChat(armada, target.TargetLevel);
            Map.NavigationManager.JoinArmada(armada, Armadas.GetRandomPositionInArmadaRadius(target, armada, _sharedSettings), TargetAction.ArmadaAttackJoin, fleet);
            HideArmada();
        }, error =>
        {
            SemaphoreManager.ClearSemaphore(ArmadaManager.CreateArmadaCategoryHash, SemaphoreManager.Reason.Error);
            if (error is { Code: OthersGather, Category: "armada" } && !force)
                AskToCompete(target, fleet);
            else if (error != null)
                error.Show();
        }, CallbackErrorHandling.LeaveToCaller), force);
    }

    void AskToCompete(BattleTargetData target, FleetPlayerData fleet)
    {
        var question = MessageBoxContext.Message(new LocaleTextContext("another_armada_title", ArmadaTexts), new LocaleTextContext("another_armada_description", ArmadaTexts));
        (question.ButtonMode, question.IsStillTrue) = (MessageBox.ButtonLayoutMode.OkCancel, FleetsManager.IsThere(target));
        question.OnSelection = answer =>
        {
            var isAccepted = answer.IsYes();
            Tell(isAccepted ? "armada_banner_accept" : "armada_banner_decline", isAccepted ? "Yes" : "No");
            if (isAccepted)
                CreateArmada(target, fleet, true);
        };
        MessageBox.Show(question);
        Tell("armada_banner_received", "");

        static void Tell(string action, string button) => Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, action, "MessageBox", button);
    }
}
