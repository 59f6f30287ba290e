using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>A call for each popup.</summary>
public partial class UIManager
{
    /// <summary>What came while a section was changing, somebody was talking, or the player was busy.</summary>
    readonly Queue<Action> _pending = new();

    /// <summary>What was asked for while a section was changing. The last one wins.</summary>
    ServerClashReturnHomeContext? _serverClashReturnHomeContext;

    public void ShowMessageBox(MessageBoxContext data) => MessageBox.Show(data);
    public void ShowMessageBox(MessageBoxContext data, Action<MessageBox.ButtonResult> callback) => MessageBox.Show(data, callback);

    public void ShowIncompleteFeatureMessageBox(string featureName, Action<MessageBox.ButtonResult>? callback) =>
        MessageBox.ShowIncompleteFeatureMessageBox(featureName, callback);

    public void ShowTransientBox(TransientBoxContext data) => Show(_transientBoxPopup, data);

    public void ShowTransientBox(LocaleTextContext textContext)
    {
        var box = new TransientBoxContext();
        box.Message.Message = textContext;
        ShowTransientBox(box);
    }

    public void ShowTransientBox(string identifier, string category) =>
        ShowTransientBox(new LocaleTextContext(identifier, category, true, false, true, false, 2));

    public void ShowInfoBox(IMutableTitle context) => Show(_infoBoxScreen, context);
    public void ShowInfoBoxWithHyperlinks(GenericInfoPopupContext context) => Show(_infoBoxScreenWithHyperlinks, context);

    public void ShowItemDetailView(IRewardable item) => Show(_itemDetailLoader, item);
    public void ShowRewardsPreview(GenericRewardContext context) => Show(_rewardsPreviewScreen, context);
    public void ShowTwoListRewardPreview(GenericRewardContext context) => Show(_rewardPreviewTwoList, context);
    public void ShowServiceActivationPopUp(ServicesContext context) => Show(_serviceActivationPopup, context);
    public void ShowRelocationPopUp(RelocationContext context) => Show(_relocationPopUp, context);
    public void ShowOfficerDetailPopup(OfficerDetailPoupContext context) => Show(_officerDetailPopup, context);
    public void ShowActionPromptPopupViewController(ActionCostContext context) => Show(_actionPromptLoadAndShow, context);
    public void ShowBelowDeckAbilitiesPopup(IList<IBuffData> abilities) => Show(_belowDeckAbilitiesPopup, abilities);
    public void ShowFactionComparisonListViewController(IList<FactionsData> factions) => Show(_factionComparisonList, factions);
    public void ShowUnlockSlotPopup(UnlockSlotPopupContext context) => ShowOrTell(_unlockSlotPopup, context, "UnlockSlotPopup");
    public void ShowDoNotSellOrSharePopup(DoNotSellOrSharePopupContext context) => ShowOrTell(_doNotSellOrSharePopup, context, "DoNotSellOrSharePopup");
    public void ShowForbiddenTechDetailsPopup(ForbiddenTechDetailsPopupContext context) => ShowOrTell(_forbiddenTechDetailsPopup, context, "ForbiddenTechDetailsPopup");

    /// <summary>Hides the prompt, if it is that fleet's.</summary>
    /// <returns>Whether there was one.</returns>
    public bool HideActionPromptPopupViewController(long fleetId)
    {
        if (_actionPromptLoadAndShow == null || !_actionPromptLoadAndShow.IsLoaded || _actionPromptLoadAndShow.Context is not ActionCostContext shown || shown.FleetId != fleetId)
            return false;

        _actionPromptLoadAndShow.Hide();
        return true;
    }

    public void ShowDropdownDrawer(DropdownDrawerDataContext context) => Show(_dropdownDrawer, context);

    public void HideDropdownDrawer()
    {
        if (_dropdownDrawer != null)
            _dropdownDrawer.Hide();
    }

    public bool IsDropdownDrawerShowing() => _dropdownDrawer.IsShownOrShowing;

    static bool IsSomebodyTalking => MissionManager.Initialized && MissionManager.Instance.MissionDialogueActive;

    /// <summary>Rewards and explanations are looked at one after the other; and whoever is taken out of a duel, a film or a move can't go on with it.</summary>
    static bool IsSomethingShown => SectionManager.Current is SectionID.RewardScreen or SectionID.SpecialRewardScreen or SectionID.AwayTeamsRewardScreen or SectionID.SlideShowDialog
        or SectionID.Minigame or SectionID.CutsceneVideo or SectionID.ServerTransferProgress;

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
        Show(_serverClashReturnHomePopup, context);
    }

    static void Show(GenericLoadAndShowUI? popup, object? context)
    {
        if (popup != null)
            popup.LoadAndShowWithContext(context);
    }

    void ShowOrTell(GenericLoadAndShowUI? popup, object context, string name)
    {
        if (popup == null)
            Debug.LogError($"{GetType().Name}::{name} not set, cannot show!");
        else
            popup.LoadAndShowWithContext(context);
    }

    void OnSectionChangeCompletedHandler(SectionStatus status) => ShowPending();

    void ShowPending()
    {
        if (_pending.Count > 0 && !IsSomethingShown && !IsSomebodyTalking && !SectionManager.IsChanging && !MessageBox.IsMessageBoxVisible && !TextInput.IsActive)
            _pending.Dequeue()();
    }

    void OnSectionChangeCompleted(SectionStatus status)
    {
        Sections.OnSectionChangeCompleted -= OnSectionChangeCompleted;
        ShowServerClashReturnHomePopup(_serverClashReturnHomeContext);
    }
}
