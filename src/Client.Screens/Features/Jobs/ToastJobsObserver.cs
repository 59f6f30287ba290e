using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>Work is done. A repair is told when its job is gone, since nobody has to collect it.</summary>
public class ToastJobsObserver : ToastObserver
{
    int _lessonSteps;

    protected override void Listen()
    {
        JobEvents.UserJobsStateChangedEvent += UserJobsStateChangedEventHandler;
        JobEvents.JobDiscardedEvent += JobDiscardedEventHandler;
        MissionEvents.StepStartedEvent += OnLessonGoesOn;
    }

    void OnLessonGoesOn(IMission mission, ActionFlow step) => _lessonSteps++;

    void UserJobsStateChangedEventHandler(List<IJob> jobs)
    {
        foreach (var each in jobs)
        {
            if (each is not Job { State: JobState.Complete } job || IsExpired(job.DueTime, "Job"))
                continue;

            var locaId = job.IdRefs?.LocaId ?? 0;
            switch (job.Type)
            {
                case JobType.ShipConstruction:
                    Tell(_localeSettings.ShipConstructionCompleteContext, _localeSettings.ShipConstructionCompleteIconId, job, SectionID.ShipConstruction_HullSelection, null,
                        NameOf(_localeSettings.HullNameContext, SpecManager.Instance.GetHull(job.ShipConstructionParams?.ReferenceId ?? 0)?.IdRefs?.LocaId ?? 0));
                    break;
                case JobType.ShipTierUp when FleetsManager.Instance.GetShip(job.TierUpShipParams?.ShipId ?? -1) is { } ship:
                    Tell(_localeSettings.ShipTierUpCompleteContext, _localeSettings.TierUpCompleteIconId, job, SectionID.ShipManagement_Details, ship.Fleet,
                        NameOf(_localeSettings.HullNameContext, ship.Hull?.IdRefs?.LocaId ?? 0));
                    break;
                case JobType.Research:
                    var project = job.ResearchParams?.ProjectId ?? -1;
                    EnqueueToast(new Toast(ToastState.Standard, _localeSettings.ResearchCompleteContext, _localeSettings.ResearchCompleteIconId,
                        _ => ResearchDirector.RequestSectionChangeToProject(project), GameEvents.TOASTS_SHOW_POSITIVE, job,
                        NameOf(_localeSettings.ResearchNameContext, locaId), job.ResearchParams?.Level ?? 0)
                    { IsStillTrue = () => IsWaiting(job) });
                    break;
                case JobType.StarbaseConstruction when job.IsAllianceJob:
                    var part = (int)(job.StarbaseConstructionParams?.ModuleId ?? 0);
                    EnqueueToast(new Toast(ToastState.Standard, _localeSettings.ModuleCompleteContext, _localeSettings.ModuleCompleteIconId,
                        _ => ShowOfAlliance(part), GameEvents.TOASTS_SHOW_POSITIVE, job,
                        NameOf(_localeSettings.ModuleNameContext, part), job.StarbaseConstructionParams?.Level ?? 0)
                    { IsStillTrue = () => IsWaiting(job) });
                    break;
                case JobType.StarbaseConstruction:
                    var module = job.StarbaseConstructionParams?.ModuleId ?? 0;
                    Tell(_localeSettings.ModuleCompleteContext, _localeSettings.ModuleCompleteIconId, job, PlaceOf(module), null,
                        NameOf(_localeSettings.ModuleNameContext, module), job.StarbaseConstructionParams?.Level ?? 0);
                    break;
                case JobType.AwayAssignment:
                    EnqueueToast(new Toast(ToastState.Standard, _localeSettings.AwayAssignmentCompleteContext, "",
                        static _ => Show(SectionID.Missions_AwayTeamsList, null), GameEvents.TOASTS_SHOW_NEUTRAL, job)
                    { IsStillTrue = () => IsWaiting(job) });
                    break;
            }
        }
    }

    void JobDiscardedEventHandler(IJob job)
    {
        if (job is not Job { Type: JobType.RepairFleet } repair || IsExpired(repair.DueTime, "Job")
            || LocalPlayer.FindFleet(repair.RepairFleetParams?.FleetId ?? -1) is not { } fleet)
            return;
        // A lesson that goes on with the ship shows that it is whole.
        var steps = _lessonSteps;
        EnqueueToast(new Toast(ToastState.Standard, _localeSettings.FleetRepairCompleteContext, _localeSettings.FleetRepairCompleteIconId,
            _ => StarbaseSectionChanger.RequestSectionChangeToModule((int)fleet.DrydockID, false), GameEvents.TOASTS_SHOW_POSITIVE, repair, NameOf(_localeSettings.FleetNameContext, fleet.Index))
        { IsStillTrue = () => steps == _lessonSteps });
    }

    static void ShowOfAlliance(int module)
    {
        if (AllianceStarbaseManager.Instance.GetModuleData(module) is { } built)
            AllianceStarbaseManager.RequestSectionChangeToModule(built, false);
    }

    static SectionID PlaceOf(long module) =>
        StarbaseManager.Instance.GetModuleData((int)module)?.Section == StarbaseModuleSection.EXTERIOR ? SectionID.Starbase_Exterior : SectionID.Starbase_Interior;

    void Tell(LocaleTextContext text, string icon, Job job, SectionID section, object? argument, params object[] parameters) => EnqueueToast(new Toast(ToastState.Standard, text, icon,
        _ => Show(section, argument), GameEvents.TOASTS_SHOW_POSITIVE, job, parameters)
    { IsStillTrue = () => IsWaiting(job) });

    /// <summary>Nobody has collected it yet.</summary>
    static bool IsWaiting(Job job) => Hub.JobsManager.GetJob(job.Uuid)?.State == JobState.Complete;

    /// <summary>Modules, and what has no place yet, are collected from the list of jobs at home.</summary>
    static void Show(SectionID section, object? argument)
    {
        var isAtHome = section is SectionID.Starbase_Interior or SectionID.Starbase_Exterior;
        if (!isAtHome && SectionSceneChangeController.IsOpen(section))
        {
            section.Enter(argument);
        }
        else if (Hub.HudManager.IsPanelVisible(HUDElements.Jobs))
        {
            OpenJobPanel();
        }
        else
        {
            Hub.SectionManager.OnSectionChangeCompleted += OnArrivedHome;
            (isAtHome ? section : SectionID.Starbase_Exterior).Enter();
        }
    }

    static void OnArrivedHome(SectionStatus status)
    {
        Hub.SectionManager.OnSectionChangeCompleted -= OnArrivedHome;
        OpenJobPanel();
    }

    static void OpenJobPanel() => Hub.HudManager.SetPanelState(HUDElements.Jobs, PanelState.Open);

    static string NameOf(LocaleTextContext template, long id) => LocaleUtilities.Localize(BattleLogLocaleSettings.With(template, id), false, false);
}
