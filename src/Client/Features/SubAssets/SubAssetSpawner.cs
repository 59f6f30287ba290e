using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.SubAssets;

/// <summary>
/// Adds pieces to a model while conditions are true: flames, shields, lights. It knows no game data. A component beside it, as
/// <see cref="BuildingSubAssetSpawner"/>, registers the conditions of its kind of model, and says when to look at them again.
/// </summary>
public partial class SubAssetSpawner : Behaviour
{
    [Stored] SpawnGroupData[] SpawnList = [];

    readonly Dictionary<string, ISpawnCondition> _allPossibleConditions = [];

    /// <summary>What this look has found. Each condition is asked once for all groups: asking may change it.</summary>
    readonly Dictionary<ISpawnCondition, (bool Was, bool Is)> _answers = [];
    bool _spawned;

    public enum States
    {
        NotInitialized,
        Started,
        Finished,
    }

    /// <summary>Called for each piece that was added.</summary>
    public HubEvent<SubAssetSpawner, SceneObject> OnAssetSpawned;

    /// <summary>Each time when no piece is on its way any more.</summary>
    public HubEvent OnAllAssetSpawned;

    public States ActiveState { get; private set; }

    /// <summary>Who serves the pieces, on devices with room to keep them.</summary>
    public VFXPool.VFXPoolType VFXPoolType { get; set; } = VFXPool.VFXPoolType.Default;
    static VFXPool Effects => Hub.VfxPool;

    /// <summary>Whether any group asks for it. Others needn't be made.</summary>
    public bool IsConditionUsed(Type condition) => Array.Exists(SpawnList, group => group.enabledConditionNames.Contains(condition.FullName));

    public void AddPossibleCondition(ISpawnCondition condition) => AddPossibleCondition(condition.GetType().FullName!, condition);

    /// <summary>A later one of the same name takes its place.</summary>
    public void AddPossibleCondition(string name, ISpawnCondition condition) => _allPossibleConditions[name] = condition;

    /// <summary>Adds the groups whose conditions have become true, and removes those whose haven't stayed so.</summary>
    /// <param name="startup">The first look, after the conditions were registered.</param>
    public void EvaluateAll(bool startup)
    {
        if (_spawned)
            return;

        RegisterVariants();
        if (startup)
            ActiveState = States.Started;
        _answers.Clear();
        foreach (var group in SpawnList)
        {
            var (hasChanged, isTrue) = Evaluate(group, startup);
            if (hasChanged && isTrue)
                Spawn(group, group.WeakLinks);
            else if (!hasChanged && !isTrue)
                DeactivateGroup(group);
        }

        FinishIfIdle();
    }

    /// <summary>Adds all pieces that suit the device, whatever the conditions of their groups. From then on nothing changes.</summary>
    public void SpawnAllOnce()
    {
        if (_spawned)
            return;

        RegisterVariants();
        _spawned = true;
        ActiveState = States.Started;
        foreach (var group in SpawnList)
            Spawn(group, Array.FindAll(group.WeakLinks, Validate));
        FinishIfIdle();
    }

    /// <summary>Removes everything. What the conditions found last stays.</summary>
    public void ResetAll()
    {
        Array.ForEach(SpawnList, DeactivateGroup);
        ActiveState = States.NotInitialized;
    }

    protected override void OnStarted()
    {
        if (QualityManager.Instance.IsLowMemoryDevice)
            return;
        foreach (var link in SpawnList.SelectMany(static group => group.WeakLinks).Where(static link => link.PreloadAsset))
            link.resource.Load(null, SceneObject, false);
    }

    /// <summary>Names that begin so tell in which sections a group is there; of them one is enough.</summary>
    static bool TellsSection(string name) => name.StartsWith("ShipConditions.In", StringComparison.Ordinal) || name.StartsWith("In", StringComparison.Ordinal);

    void RegisterVariants()
    {
        if (_allPossibleConditions.ContainsKey(nameof(HDVariantCondition)))
            return;

        AddPossibleCondition(nameof(HDVariantCondition), new HDVariantCondition());
        AddPossibleCondition(nameof(MDVariantCondition), new MDVariantCondition());
        AddPossibleCondition(nameof(LDVariantCondition), new LDVariantCondition());
    }

    (bool HasChanged, bool IsTrue) Evaluate(SpawnGroupData group, bool startup)
    {
        var (tellsSection, isInSection, wasInSection, tellsState, isTrue, wasTrue) = (false, false, false, false, true, true);
        foreach (var name in group.enabledConditionNames)
        {
            if (!_allPossibleConditions.TryGetValue(name, out var condition))
                continue;

            if (!_answers.TryGetValue(condition, out var answer))
                _answers[condition] = answer = (condition.LastEval(), condition.Evaluate());
            if (TellsSection(name))
            {
                tellsSection = true;
                isInSection |= answer.Is;
                wasInSection |= answer.Was;
            }
            else
            {
                tellsState = true;
                wasTrue &= answer.Was;
                isTrue &= answer.Is;
            }
        }

        return (!wasTrue || !tellsState && (startup || tellsSection && !wasInSection), isTrue && (isInSection || !tellsSection));
    }

    bool Validate(SpawnData link)
    {
        var isTrue = link.enabledConditionNames.Length == 0;
        foreach (var name in link.enabledConditionNames)
            isTrue |= _allPossibleConditions.TryGetValue(name, out var condition) && condition.Evaluate();
        return isTrue;
    }
}
