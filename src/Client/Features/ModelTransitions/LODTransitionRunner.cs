using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Effects;

/// <summary>
/// Makes something to see of the moment in which a streamed model becomes fine: it keeps the coarse mesh until then, and lets its tweeners work on
/// both. Each model gets its own copies of these.
/// </summary>
public class LODTransitionRunner : Behaviour
{
    const float PlaceholderEnd = 0.5f;

    /// <summary>Progress a second. The coarse mesh takes the first half.</summary>
    [Stored] float _animSpeed = 0.1f;
    [Stored] MaterialTweener[] _tweeners = [];

    /// <summary>Work once more when the others are done.</summary>
    [Stored] MaterialTweener[] _secondaryTweeners = [];

    readonly RendererCollection[] _renderers = new RendererCollection[2];
    readonly List<Material> _materialsLoaded = new();
    MaterialTweener[] _instanceTweeners = [];
    AssetLODStreaming? _model;
    float _animValue;
    float _animTarget;
    TransitionState _currentState;
    Action<TransitionState>? _stateCallback;
    bool _usingSecondaryTweener;

    public bool IsBusy => _animValue < _animTarget;

    /// <param name="go">A model without an <see cref="AssetLODStreaming"/> is there in one piece, and finished at once.</param>
    /// <param name="stateCallback">Told of each new state of this model.</param>
    public void InitTransition(SceneObject go, Action<TransitionState>? stateCallback)
    {
        SetInstanceTweeners(_tweeners);
        Reset();
        _stateCallback = stateCallback;
        _model = go.GetComponent<AssetLODStreaming>();
        if (_model == null)
        {
            Enter(TransitionState.Finished, 1);
            return;
        }

        var holders = _model.LoadedMeshHolders.ToList();
        foreach (var holder in holders)
            OnStreamerOnLodLevelEndLoad(_model.TargetLOD, holder);
        foreach (var renderer in _renderers.SelectMany(static level => level.Renderers ?? []).ToList())
            OnStreamerOnMaterialLoadedCallback(renderer, renderer.SharedMaterial);
        _model.OnLODLevelEndLoad += OnStreamerOnLodLevelEndLoad;
        _model.OnAssetsAreVisible += OnStreamerOnAssetsAreVisible;
        _model.OnMaterialLoadedCallback += OnStreamerOnMaterialLoadedCallback;
    }

    /// <summary>Lets go of the model.</summary>
    public void Reset()
    {
        foreach (var tweener in _instanceTweeners)
            tweener.Reset();
        if (_model != null)
        {
            _model.OnLODLevelEndLoad -= OnStreamerOnLodLevelEndLoad;
            _model.OnAssetsAreVisible -= OnStreamerOnAssetsAreVisible;
            _model.OnMaterialLoadedCallback -= OnStreamerOnMaterialLoadedCallback;
        }

        (_model, _stateCallback, _currentState, _usingSecondaryTweener) = (null, null, TransitionState.Idle, false);
        _materialsLoaded.Clear();
        Array.Clear(_renderers);
    }

    protected override void OnUpdate()
    {
        switch (_currentState)
        {
            case TransitionState.Idle:
                _animValue = 0;
                if (_renderers[0].Object != null)
                    Enter(TransitionState.EnterPlaceholder, PlaceholderEnd);
                return;
            case TransitionState.EnterPlaceholder when _renderers[1].Object != null && !IsBusy:
                Enter(TransitionState.Transition, 1);
                break;
            case TransitionState.EnterPlaceholder when _renderers[1].Object == null && !IsBusy && _model.OrNull()?.LoadingCompleted != false:
                // No finer mesh will come.
                Enter(TransitionState.Finished, 1);
                return;
            case TransitionState.Transition when !IsBusy:
                Enter(TransitionState.Finished, 1);
                TryStartSecondaryTweener();
                break;
            case TransitionState.Finished:
                return;
        }

        _animValue = Math.Min(_animValue, _animTarget) + Clock.Delta * _animSpeed;
        foreach (var tweener in _instanceTweeners)
            tweener.Tween(_animValue);
    }

    /// <summary>The model itself has just shown what it thinks best.</summary>
    protected override void OnLateUpdate() => OnStreamerOnAssetsAreVisible();

    protected override void OnDestroyed()
    {
        Reset();
        SetInstanceTweeners([]);
    }

    /// <summary>The runner works with copies.</summary>
    public void SetInstanceTweeners(MaterialTweener[] tweeners)
    {
        foreach (var tweener in _instanceTweeners)
            Destroy(tweener);
        _instanceTweeners = Array.ConvertAll(tweeners, static tweener => Instantiate(tweener));
    }

    void Enter(TransitionState state, float target)
    {
        (_currentState, _animTarget) = (state, target);
        OnStreamerOnAssetsAreVisible();
        TakeLate();
        foreach (var tweener in _instanceTweeners)
            tweener.OnTransitionStateChange(state);
        _stateCallback?.Invoke(state);
    }

    void TryStartSecondaryTweener()
    {
        if (_secondaryTweeners.Length == 0 || _usingSecondaryTweener)
            return;

        (_usingSecondaryTweener, _animValue) = (true, 0);
        SetInstanceTweeners(_secondaryTweeners);
        Enter(TransitionState.Transition, 1);
        foreach (var tweener in _instanceTweeners)
        {
            tweener.Reset();
            for (var level = 0; level < _renderers.Length; level++)
                tweener.OnRendererAdded(level, _renderers[level]);
            _materialsLoaded.ForEach(tweener.OnMaterialAdded);
        }
    }

    /// <summary>The first of the model's meshes is the coarse one, whatever its number.</summary>
    void OnStreamerOnLodLevelEndLoad(int lod, SceneObject gob)
    {
        var level = _model.OrNull()?.LoadedMeshHolders.FirstOrDefault() == gob ? 0 : 1;
        var own = gob.GetComponent<Renderer>();
        _renderers[level] = new RendererCollection(gob, own != null ? [own] : [.. gob.GetComponentsInChildren<Renderer>()]);
        foreach (var tweener in _instanceTweeners)
            tweener.OnRendererAdded(level, _renderers[level]);
    }

    /// <summary>Other models go on to use the shared materials, so this one gets its own.</summary>
    void OnStreamerOnMaterialLoadedCallback(Renderer renderer, Material? shared)
    {
        if (renderer == null || shared == null)
            return;

        foreach (var material in renderer.Materials)
        {
            if (material == null || _materialsLoaded.Contains(material))
                continue;
            _materialsLoaded.Add(material);
            foreach (var tweener in _instanceTweeners)
                tweener.OnMaterialAdded(material);
        }
    }

    /// <summary>A coarse mesh that was hidden from its first moment, as the fine one was there too, has its renderers only now.</summary>
    void TakeLate()
    {
        if (_model == null)
            return;

        foreach (var (mesh, renderers) in _renderers.ToArray())
        {
            if (mesh == null || renderers.Length > 0 || !mesh.ActiveInHierarchy)
                continue;
            foreach (var renderer in mesh.GetComponentsInChildren<Renderer>())
                OnStreamerOnMaterialLoadedCallback(renderer, renderer.SharedMaterial);
            OnStreamerOnLodLevelEndLoad(_model.TargetLOD, mesh);
        }
    }

    void OnStreamerOnAssetsAreVisible()
    {
        var (placeholder, target) = (_renderers[0].Object, _renderers[1].Object);
        if (placeholder == null)
            return;

        placeholder.SetActive(_currentState != TransitionState.Finished || target == null);
        if (target != null)
            target.SetActive(_currentState >= TransitionState.Transition);
    }
}
