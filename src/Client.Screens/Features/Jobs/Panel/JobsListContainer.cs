using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.HeadsUpDisplay;

/// <summary>
/// A row for each place at work, then one for those that are free, then one for the next that the player could have. Kinds come
/// in the order of their settings. It is filled anew when places come and go.
/// </summary>
public class JobsListContainer : BaseListContainer
{
    [Stored] List<JobConfig> _jobsConfigurations = [];
    [Stored] bool _isAllianceJobList;
    [Stored] JobListItemWidget _template;
    [Stored] int _startingPoolSize = 2;

    /// <summary>Stands in the place of the rows when there are none.</summary>
    [Stored(Optional = true)] SceneObject? _nothing;

    readonly List<JobListItemWidget> _spawnedObjects = [];

    /// <summary>Whoever fills the list, until it is cleared.</summary>
    IDataContextProvider? _provider;
    int _lastSpawnedObjectIndex = -1;

    /// <summary>Shows the work at the common station instead of the player's own.</summary>
    public bool IsAllianceJobList { set => _isAllianceJobList = value; }

    EntityType EntityType => _isAllianceJobList ? EntityType.Alliance : EntityType.Player;

    protected override void OnCreated()
    {
        base.OnCreated();
        _template.SceneObject.SetActive(false);
        for (var i = 0; i < _startingPoolSize; i++)
            AddRow();
        IsReadyForInitialization = IsInitialized = true;
    }

    protected override void OnEnabled()
    {
        if (!TutorialManager.IsTutorialCompleted())
            Hear(ref TutorialManager.OnTutorialCompleted, OnTutorialCompleted);
        Hear(ref SlotEvents.SlotsOfTypeUpdatedEvent, OnSlotsUpdated);
    }

    protected override void OnDisabled()
    {
        ClearContents();
    }

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList)
    {
        (_provider, _data) = (provider, dataList);
        RefreshJobs();
    }

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList, IList<SimpleTuple<int, object>>? groups) =>
        throw new NotImplementedException("JobsListContainer doesn't support grouping - will need implementing if we do need this");

    /// <summary>The rows come back when the list is filled again.</summary>
    public override void RemoveContent(object context)
    {
        if (context is IJob)
            ClearContents();
    }

    public override void ClearContents()
    {
        _provider = null;
        ReleaseRows();
    }

    void ReleaseRows()
    {
        foreach (var row in _spawnedObjects)
        {
            row.ReleaseDataContext();
            row.SceneObject.SetActive(false);
        }

        _nothing.OrNull()?.SetActive(false);
        _lastSpawnedObjectIndex = -1;
    }

    public void RefreshJobs()
    {
        if (_provider == null)
            return;

        ReleaseRows();
        var jobs = new Dictionary<JobType, IJob>();
        foreach (var job in _data?.OfType<IJob>() ?? [])
            jobs[job.Type] = job;

        var isTutorialOver = TutorialManager.IsTutorialCompleted();
        foreach (var config in _jobsConfigurations)
        {
            if (config.ShowInactive || jobs.GetValueOrDefault(config.Type) is { State: JobState.Active or JobState.Complete })
                SetupJobItems(config, isTutorialOver);
        }

        _nothing.OrNull()?.SetActive(_lastSpawnedObjectIndex < 0);

        if (m_canvasController != null)
            m_canvasController.RefreshAppearance(SceneObject);
    }

    // What is filled one by one elsewhere comes with the whole list here.

    public override void AddContents(IDataContextProvider? provider, IList dataList)
    {
    }

    public override void AddContents(IDataContextProvider? provider, IList dataList, IList<SimpleTuple<int, object>>? groups)
    {
    }

    public override void AddContent(IDataContextProvider? provider, object? dataContext)
    {
    }

    public override void AddContent(IDataContextProvider? provider, object? dataContext, int groupIndex)
    {
    }

    public override void PrepareForInitialization()
    {
    }

    void SetupJobItems(JobConfig config, bool isTutorialOver)
    {
        var modules = Hub.App.Services.GetService<StarbaseService>()?.AllModules;
        if (!_isAllianceJobList && config.Type == JobType.Research && modules?.GetValueOrDefault(ModuleIDConsts.ResearchModuleId) is { CurrentLevel: 0 })
            return;

        var owned = SlotManager.Instance.GetWorkerSlotOfJobTypeCount(config.Type, EntityType);
        var most = _isAllianceJobList ? owned : SpecManager.Instance.GetWorkerSlotSpecOfJobType(config.Type)?.MaxSlots ?? 0;
        var rows = 0;
        foreach (var job in JobsManager.Instance.GetJobsOfType(config.Type, _isAllianceJobList))
        {
            Spawn(new JobListItemContext(config)
            {
                Job = job, DefaultActionLocaleSetting = job.Tier >= 0 && job.Tier < config.ActionLocaleSettings.Length ? config.ActionLocaleSettings[job.Tier] : config.DefaultActionLocaleSetting
            });
            rows++;
        }

        var hasNothingToDo = config.Type switch
        {
            JobType.StarbaseConstruction => modules?.Values.All(static module => module.IsMaxLevel) == true,
            JobType.Research => Hub.ResearchManager.IsAllResearched,
            JobType.ShipConstruction => StarbaseManager.IsShipHangarFull(),
            _ => false
        };
        if (!config.ShowFreePlaces || !_isAllianceJobList && hasNothingToDo)
            return;

        // All free places of a kind lead to the same thing.
        if (rows < owned)
            Spawn(new JobListItemContext(config) { Next = config.Type == JobType.StarbaseConstruction && !_isAllianceJobList ? NextBuilding.Find() : null });
        if (owned < most && isTutorialOver)
            Spawn(new JobListItemContext(config) { LockedJobContext = new LockedJobContext(config.Type, true, EntityType) });
    }

    void Spawn(JobListItemContext context)
    {
        if (++_lastSpawnedObjectIndex == _spawnedObjects.Count)
            AddRow();
        var row = _spawnedObjects[_lastSpawnedObjectIndex];
        row.SceneObject.SetActive(true);
        row.BindDataContext(_provider!, context);
    }

    void AddRow()
    {
        var row = Instantiate(_template, Transform);
        row.SceneObject.SetActive(false);
        _spawnedObjects.Add(row);
    }

    void OnTutorialCompleted()
    {
        TutorialManager.OnTutorialCompleted -= OnTutorialCompleted;
        RefreshJobs();
    }

    void OnSlotsUpdated(SlotType type)
    {
        if (type == SlotType.Worker)
            RefreshJobs();
    }
}
