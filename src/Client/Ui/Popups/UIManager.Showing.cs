using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>A call for each popup.</summary>
public partial class UIManager
{
    /// <summary>What came while a section was changing, somebody was talking, or the player was busy.</summary>
    readonly Queue<Action> _pending = new();

    /// <summary>Until when the player looks at what has just happened. Null as soon as what follows from it is shown.</summary>
    double? _looksUntil;

    /// <summary>What was asked for while a section was changing. The last one wins.</summary>
    ServerClashReturnHomeContext? _serverClashReturnHomeContext;

    public void ShowMessageBox(MessageBoxContext data) => MessageBox.Show(data);
    public void ShowMessageBox(MessageBoxContext data, Action<MessageBox.ButtonResult> callback) => MessageBox.Show(data, callback);

    public void ShowIncompleteFeatureMessageBox(string featureName, Action<MessageBox.ButtonResult>? callback) =>
        MessageBox.ShowIncompleteFeatureMessageBox(featureName, callback);

    public void ShowTransientBox(TransientBoxContext data) => _transientBoxPopup.LoadAndShowWithContext(data);

    public void ShowTransientBox(LocaleTextContext textContext)
    {
        var box = new TransientBoxContext();
        box.Message.Message = textContext;
        ShowTransientBox(box);
    }

    public void ShowTransientBox(string identifier, string category) =>
        ShowTransientBox(new LocaleTextContext(identifier, category, true, false, true, false, 2));

    public void ShowInfoBox(ITitle context) => _infoBoxScreen.LoadAndShowWithContext(context);
    public void ShowInfoBoxWithHyperlinks(GenericInfoPopupContext context) => _infoBoxScreenWithHyperlinks.LoadAndShowWithContext(context);

    public void ShowItemDetailView(IRewardable item) => _itemDetailLoader.LoadAndShowWithContext(item);
    public void ShowRewardsPreview(GenericRewardContext context) => _rewardsPreviewScreen.LoadAndShowWithContext(context);
    public void ShowTwoListRewardPreview(GenericRewardContext context) => _rewardPreviewTwoList.LoadAndShowWithContext(context);
    public void ShowServiceActivationPopUp(ServicesContext context) => _serviceActivationPopup.LoadAndShowWithContext(context);
    public void ShowRelocationPopUp(RelocationContext context) => _relocationPopUp.LoadAndShowWithContext(context);
    public void ShowOfficerDetailPopup(OfficerDetailPoupContext context) => _officerDetailPopup.LoadAndShowWithContext(context);
    public void ShowActionPromptPopupViewController(ActionCostContext context) => _actionPromptLoadAndShow.LoadAndShowWithContext(context);
    public void ShowBelowDeckAbilitiesPopup(IList<IBuffData> abilities) => _belowDeckAbilitiesPopup.LoadAndShowWithContext(abilities);
    public void ShowFactionComparisonListViewController(IList<FactionsData> factions) => _factionComparisonList.LoadAndShowWithContext(factions);
    public void ShowUnlockSlotPopup(UnlockSlotPopupContext context) => _unlockSlotPopup.LoadAndShowWithContext(context);
    public void ShowDoNotSellOrSharePopup(DoNotSellOrSharePopupContext context) => _doNotSellOrSharePopup.LoadAndShowWithContext(context);
    public void ShowForbiddenTechDetailsPopup(ForbiddenTechDetailsPopupContext context) => _forbiddenTechDetailsPopup.LoadAndShowWithContext(context);

    /// <summary>Hides the prompt, if it is that fleet's.</summary>
    /// <returns>Whether there was one.</returns>
    public bool HideActionPromptPopupViewController(long fleetId)
    {
        if (!_actionPromptLoadAndShow.IsLoaded || _actionPromptLoadAndShow.Context is not ActionCostContext shown || shown.FleetId != fleetId)
            return false;

        _actionPromptLoadAndShow.Hide();
        return true;
    }

    public void ShowDropdownDrawer(DropdownDrawerDataContext context) => _dropdownDrawer.LoadAndShowWithContext(context);

    public void HideDropdownDrawer() => _dropdownDrawer.Hide();

    public bool IsDropdownDrawerShowing() => _dropdownDrawer.IsShownOrShowing;

    /// <summary>Nobody begins to talk or to teach meanwhile.</summary>
    public static bool IsPlayerLooking => Initialized && Instance._looksUntil != null;

    /// <summary>The player is to see something as soon as they are there. Nobody begins to talk before.</summary>
    public static bool IsAnythingDue => Initialized && Instance._pending.Count > 0;

    /// <summary>A passing word is read first: it would lie over whoever talks, and go with the page.</summary>
    public static bool IsWordShown => Initialized && Instance._transientBoxPopup.IsShownOrShowing;

    static bool IsSomebodyTalking => MissionManager.Initialized && MissionManager.Instance.MissionDialogueActive;

    /// <summary>Rewards, explanations and messages are looked at one after the other; and whoever is taken out of a duel, a film or a move can't go on with it.</summary>
    public static bool IsSomethingShown => SectionManager.Current is SectionID.RewardScreen or SectionID.SpecialRewardScreen or SectionID.AwayTeamsRewardScreen or SectionID.SlideShowDialog or SectionID.Interstitial
        or SectionID.ShipConstruction_Reveal or SectionID.Minigame or SectionID.CutsceneVideo or SectionID.ServerTransferProgress;

    /// <summary>Lets what is asked for right after it wait for so long, or until the player presses anything.</summary>
    public void LetLook(float seconds) => _looksUntil = Clock.UnscaledTime + seconds;

    /// <summary>Goes to the screen that the rewards name, one after the other.</summary>
    public void ShowAnimatedRewards(GenericRewardContext context) => ShowInTurn(() => Sections.TriggerSectionChange(context.RewardSection, context, forcedSectionChange: true));

    /// <summary>Serves places that nobody has asked for: they wait for the last word, for the rewards and explanations before them, for the answer to a question, and while the player writes.</summary>
    public void ShowInTurn(Action goThere)
    {
        _pending.Enqueue(goThere);
        ShowPending();
    }

    /// <inheritdoc cref="ShowAnimatedRewards"/>
    public void ShowAnimatedRewardsAwayTeams(GenericRewardContext context) => ShowAnimatedRewards(context);

    public void ShowServerClashReturnHomePopup(ServerClashReturnHomeContext? context)
    {
        if (context == null)
            return;

        if (SectionManager.IsChanging)
        {
            _serverClashReturnHomeContext = context;
            Sections.OnSectionChangeCompleted += OnSectionChangeCompleted;
            return;
        }

        _serverClashReturnHomeContext = null;
        _serverClashReturnHomePopup.LoadAndShowWithContext(context);
    }

    void OnSectionChangeCompletedHandler(SectionStatus status) => ShowPending();

    void ShowPending()
    {
        if (_pending.Count == 0 || Clock.UnscaledTime < _looksUntil || IsSomethingShown || IsSomebodyTalking || SectionManager.IsChanging || MessageBox.IsMessageBoxVisible || TextInput.IsActive
            || CanvasPackage.SchemaRenderApi?.IsCanvasOpen == true)
            return;
        _looksUntil = null;
        _pending.Dequeue()();
    }

    void OnSectionChangeCompleted(SectionStatus status)
    {
        Sections.OnSectionChangeCompleted -= OnSectionChangeCompleted;
        ShowServerClashReturnHomePopup(_serverClashReturnHomeContext);
    }
}
