using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase;

/// <summary>What a new level brings: its rewards, and a few words on what it opens.</summary>
public partial class StarbaseManager : IClaimableOwner
{
    /// <summary>The server opens it along with the module.</summary>
    const float SecondsUntilTreasury = 1;

    /// <summary>For which a module is looked at that has risen. It takes most of them to come up.</summary>
    const float SecondsToLook = 2;

    const string UnseenLevelsKey = "unseen_levels";

    /// <summary>How the rewards are shown.</summary>
    [Stored] GenericRewardContext _specialRewardContext;
    [Stored] ModuleInfoDialog[] _infoDialogs = [];

    /// <summary>Rewards that lead on when they are collected, in the order in which they are shown.</summary>
    readonly Queue<GenericRewardContext> _unclaimedRewards = new();

    /// <summary>The last level whose rewards were asked for, and that on the page, or the last one there.</summary>
    string _shownLevel = "", _openLevel = "";

    /// <summary>
    /// Levels that have risen, each with its module, until the player has left the page with their rewards. The next start shows that again. Only this device
    /// knows them: the cloud may have an older list, and an empty one doesn't prevail over it.
    /// </summary>
    static List<string> UnseenLevels
    {
        get => UserPrefs.HasUserKey ? UserPrefs.GetStringList(UnseenLevelsKey, true) ?? [] : [];
        set
        {
            if (UserPrefs.HasUserKey)
                UserPrefs.SaveStringList(UnseenLevelsKey, value, true);
        }
    }

    /// <summary>All that the station explains, also of modules that this one can't have.</summary>
    public IReadOnlyList<SlideShowDialogContext> Explanations => [.. _infoDialogs.Select(static entry => entry.Dialog), _raidsExplained];

    /// <summary>Explains what a module opens as it reaches a level.</summary>
    [Serializable]
    public class ModuleInfoDialog
    {
        [Stored] public int ModuleId;
        [Stored] public int Level = 1;
        [Stored] public SlideShowDialogContext Dialog = null!;
    }

    /// <summary>Asks for what the player left behind on the rewards screen.</summary>
    public void TriggerClaim()
    {
        if (!_unclaimedRewards.TryDequeue(out var rewards))
            return;
        rewards.ClaimAction?.Invoke(rewards.ClaimData, null);
        rewards.ResetClaimState();
    }

    void OnModuleUpgradedStaticHandler(ModuleData module)
    {
        if (module.IsAllianceModule)
            return;
        NoteSeen(NameOfLevel(module));
        if (module.CurrentLevelData == null)
        {
            Debug.LogError("StarbaseManager::ShowRewards – Cannot show rewards as the passed module data is null.");
            return;
        }

        // Whoever asks for help is asked for the level first.
        if (module.ModuleID == ModuleIDConsts.OperationsModuleId)
            CustomerSupportPackage.CustomerSupportApi?.AddCustomMetadata("player_level", module.CurrentLevel.ToString(CultureInfo.InvariantCulture));
        else if (module is { ModuleID: ModuleIDConsts.TreasuryModuleId, CurrentLevel: 1 })
            TournamentManager.Instance.ScheduleFetchForGroup(EventFetchGroupName.Treasury, SecondsUntilTreasury);

        Action? explain = _infoDialogs.FirstOrDefault(entry => entry.ModuleId == module.ModuleID && entry.Level == module.CurrentLevel) is { } info
            ? () => SectionID.SlideShowDialog.Enter(info.Dialog)
            : module.CurrentLevel != 1 ? null
            : module.ModuleID == ModuleIDConsts.ArtifactHallModuleId ? static () => ArtifactHallManager.Instance.ShowTutorial(false)
            : module.ModuleID == ModuleIDConsts.ChallengesBuildingId ? ForbiddenTechManager.Instance.ShowTutorial
            : null;
        if (!ShowRewards(module, explain) && explain != null)
            UIManager.Instance.ShowInTurn(explain);
    }

    /// <summary>Behind the map the station sleeps, and the game may end before it tells of them.</summary>
    void NoteUntoldLevels()
    {
        if (Service.UntoldUpgrades.Select(NameOfLevel).Except(UnseenLevels).ToList() is { Count: > 0 } levels)
            UnseenLevels = [.. UnseenLevels, .. levels];
    }

    /// <summary>Whoever left the game over the rewards of a new level sees them again, before anybody talks.</summary>
    void ShowUnseenLevels()
    {
        if (_starbaseServiceCache.Service?.AllModules is not { } modules || UnseenLevels is not { Count: > 0 } unseen)
            return;
        UnseenLevels = [];
        foreach (var module in modules.Values.Where(module => unseen.Contains(NameOfLevel(module))).ToList())
            OnModuleUpgradedStaticHandler(module);
    }

    /// <summary>Whoever left the game in the middle of an explanation sees it again.</summary>
    void OnSectionChangeCompleted(SectionStatus status)
    {
        // The next level may be on its way already.
        if (status.PreviousSection == SectionID.RewardScreen)
            NoteSeen(_openLevel);
        if (status.CurrentSection == SectionID.RewardScreen)
            _openLevel = _shownLevel;
        if (status.PreviousSection != SectionID.Login)
            return;
        if (_infoDialogs.Select(static entry => entry.Dialog).FirstOrDefault(static dialog => dialog.IsStarted() && !dialog.IsViewed()) is { } dialog)
            SectionID.SlideShowDialog.Enter(dialog);
        ExplainNextAttack();
    }

    /// <param name="whenCollected">What follows.</param>
    /// <returns>False when there is nothing to show.</returns>
    bool ShowRewards(ModuleData module, Action? whenCollected)
    {
        if (ModuleRewards.Of(module, _specialRewardContext) is not { } shown)
            return false;

        if (whenCollected != null)
        {
            shown.SetSemaphoreIds(module.GetCategoryHash(ActionType.Upgrade), module.Id);
            shown.SetClaimAction((_, callbacks) =>
            {
                whenCollected();
                callbacks?.OnSuccess?.Invoke(module.ModuleID);
            }, module, this, ClaimBehaviour.ClaimOnCollect);
            _unclaimedRewards.Enqueue(shown);
        }

        // Whoever is led by the hand goes on at once.
        if (ModulePopulator.IsSeen(module) && !TutorialManager.IsBlockingInput && !MissionManager.Instance.MissionDialogueActive)
            UIManager.Instance.LetLook(SecondsToLook);
        var level = NameOfLevel(module);
        UnseenLevels = [.. UnseenLevels, level];
        UIManager.Instance.ShowInTurn(() =>
        {
            _shownLevel = level;
            Hub.SectionManager.TriggerSectionChange(shown.RewardSection, shown, forcedSectionChange: true);
        });
        return true;
    }

    static string NameOfLevel(ModuleData module) => string.Create(CultureInfo.InvariantCulture, $"{module.ModuleID}:{module.CurrentLevel}");

    static void NoteSeen(string level)
    {
        var unseen = UnseenLevels;
        if (unseen.Remove(level))
            UnseenLevels = unseen;
    }
}
