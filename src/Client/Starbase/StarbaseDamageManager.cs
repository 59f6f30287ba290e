using System.Collections;

namespace Vantro.Orvex.Starbase;

/// <summary>Shows the station burning when the player first sees it after a defeat, for a short while.</summary>
public class StarbaseDamageManager : Behaviour
{
    const string StarbaseDamageKey = "StarbaseDamageSeen";

    /// <summary>Seconds for which the damage stays on show.</summary>
    [Stored] float _damageDisplayLength = 15;

    bool _triggerDamageWhenLoaded;
    Routine? _display;

    static bool IsMyStarbaseDamaged => Hub.JobsManager.GetJobs(JobType.StarbaseRepair, false) is [{ State: JobState.Active }, ..];

    static bool StarbaseDamageSeen { get => UserPrefs.GetBool(StarbaseDamageKey, true); set => UserPrefs.SetBool(StarbaseDamageKey, value, true); }
    static SectionManager Sections => Hub.SectionManager;

    protected override void OnEnabled()
    {
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref JobEvents.UserJobsUpdatedEvent, TriggerHealthState);
        TriggerHealthState();
    }

    protected override void OnDisabled()
    {
        BuildingSubAssetSpawner.OnOverrideStarbaseHealth?.Invoke(1);
    }

    void TriggerHealthState()
    {
        var (isSeen, isDamaged) = (StarbaseDamageSeen, IsMyStarbaseDamaged);
        if (isSeen && !isDamaged)
            (_triggerDamageWhenLoaded, StarbaseDamageSeen) = (false, false);
        else if (!isSeen && isDamaged)
        {
            if (SectionSceneChangeController.IsSectionInScene(Sections.CurrentSection, OrvexSceneType.Starbase))
                TriggerDamagedState();
            else
                _triggerDamageWhenLoaded = true;
        }
    }

    void TriggerDamagedState()
    {
        _triggerDamageWhenLoaded = false;
        // Without a building that can look damaged there is nothing to show, and the defeat stays unseen.
        if (BuildingSubAssetSpawner.OnOverrideStarbaseHealth == null)
            return;

        StarbaseDamageSeen = true;
        StopRoutine(_display);
        _display = StartRoutine(Display());
    }

    IEnumerator Display()
    {
        BuildingSubAssetSpawner.OnOverrideStarbaseHealth?.Invoke(0);
        yield return _damageDisplayLength;
        BuildingSubAssetSpawner.OnOverrideStarbaseHealth?.Invoke(1);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && _triggerDamageWhenLoaded && SectionSceneChangeController.IsSectionInScene(status.CurrentSection, OrvexSceneType.Starbase))
            StartRoutine(ShowSoon());
        return CheckFeedback.Ok;
    }

    IEnumerator ShowSoon()
    {
        yield return null;
        TriggerDamagedState();
    }
}
