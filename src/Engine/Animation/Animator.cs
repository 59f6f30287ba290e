using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Plays an <see cref="AnimatorController"/> on its object and those below. Parameters and states outlive deactivation.
/// While nothing moves it costs nothing; a changed parameter wakes it.
/// </summary>
public sealed class Animator : Behaviour
{
    [Stored(Optional = true)] private AnimatorController? controller;
    [Stored] private bool usesUnscaledTime;

    /// <summary>What this object's parameters begin with in place of the controller's defaults, as "Progress=0.4" or "ShowTrigger".</summary>
    [Stored] private AnimatorCondition[] start = [];
    private readonly List<AnimationCall> calls = [];
    private readonly List<int> usedTriggers = [];
    private AnimatorPlan? plan;
    private double[] values = [];
    private LayerRun[] layers = [];
    private (AnimatedProperty? Property, Vector4 Home)[] slots = [];
    private bool isAwake;

    /// <summary>Another one starts anew, with its own parameters.</summary>
    public AnimatorController? Controller
    {
        get => controller;
        set
        {
            if (!ReferenceEquals(controller, value))
            {
                GoHome();
                (controller, plan, IsInitialised) = (value, null, false);
                if (IsActiveAndEnabled)
                {
                    Initialise();
                }
            }
        }
    }

    /// <summary>False until the object was first active, or <see cref="Rebind"/> was called.</summary>
    public bool IsInitialised { get; private set; }

    public float Speed { get; set; } = 1;

    /// <summary>Whether a write to a parameter that doesn't exist is reported.</summary>
    public bool LogsWarnings { get; set; } = true;

    public IReadOnlyList<AnimatorParameter> Parameters => Ready()?.Parameters ?? [];

    public int LayerCount => Ready()?.Layers.Length ?? 0;

    /// <summary>-1 for a name that no layer has.</summary>
    public int LayerIndex(string name)
    {
        Ready();
        var hash = NameHash.Of(name);
        return Array.FindIndex(layers, l => l.Plan.NameHash == hash);
    }

    public string LayerName(int layer) => Ready() is { } p ? p.Layers[layer].Name : "";

    public float GetLayerWeight(int layer) => LayerAt(layer)?.Weight ?? 0;

    /// <summary>The first layer always counts in full.</summary>
    public void SetLayerWeight(int layer, float weight)
    {
        if (layer > 0 && LayerAt(layer) is { } l && l.Weight != weight)
        {
            l.Weight = weight;
            WakeLayers();
        }
    }

    public AnimatorStateInfo GetCurrentState(int layer) => LayerAt(layer)?.Current ?? default;

    /// <summary>Always none: a new state is the current one from its first moment, also while its values still take over.</summary>
    public AnimatorStateInfo GetNextState(int layer) => default;

    public bool IsInTransition(int layer) => LayerAt(layer)?.IsBlending ?? false;

    public bool GetBool(int id) => Get(id) != 0;

    public bool GetBool(string name) => GetBool(NameHash.Of(name));

    public void SetBool(int id, bool value) => Set(id, value ? 1 : 0);

    public void SetBool(string name, bool value) => SetBool(NameHash.Of(name), value);

    public int GetInteger(int id) => (int)Get(id);

    public int GetInteger(string name) => GetInteger(NameHash.Of(name));

    public void SetInteger(int id, int value) => Set(id, value);

    public void SetInteger(string name, int value) => SetInteger(NameHash.Of(name), value);

    public float GetFloat(int id) => (float)Get(id);

    public float GetFloat(string name) => GetFloat(NameHash.Of(name));

    public void SetFloat(int id, float value) => Set(id, value);

    public void SetFloat(string name, float value) => SetFloat(NameHash.Of(name), value);

    /// <summary>Stays set until a transition uses it.</summary>
    public void SetTrigger(int id) => Set(id, 1);

    public void SetTrigger(string name) => SetTrigger(NameHash.Of(name));

    public void ResetTrigger(int id) => Set(id, 0);

    /// <summary>Lists the animator's listeners of a kind, layer by layer.</summary>
    public List<T> GetListeners<T>() where T : class
    {
        Ready();
        return layers.SelectMany(static l => l.Listeners).OfType<T>().ToList();
    }

    /// <summary>Goes to a state by the hash of its name.</summary>
    public void Play(int state, int layer = 0, float normalisedTime = 0)
    {
        if (!IsInitialised)
        {
            Rebind();
        }

        if (LayerAt(layer)?.Play(state, normalisedTime) == true)
        {
            WakeLayers();
        }
    }

    /// <summary>
    /// Finds the animated objects again. An animator that ran already starts anew, from its parameters' defaults; what was
    /// written before its first start counts.
    /// </summary>
    public void Rebind()
    {
        if (IsInitialised)
        {
            GoHome();
            plan = null;
        }

        Initialise();
    }

    /// <summary>Plays on at once by this time.</summary>
    public void Advance(float seconds)
    {
        if (Ready() is not null)
        {
            Run(seconds);
            Animators.TellTouched();
        }
    }

    /// <summary>What the controller names and the objects don't have, in words for the author.</summary>
    public IEnumerable<string> FindFaults() => Ready() is not { } p ? [] : p.Faults
        .Concat(p.Slots.Where(s => FindProperty(s) is null).Select(static s => $"'{s.Target}' has no '{s.Property}' to animate."))
        .Concat(p.Layers.SelectMany(static l => l.States).SelectMany(static s => s.Calls)
            .Where(c => FindTarget(c.Target) is not { } o || !o.Components.Any(k => c.Reaches(k)))
            .Select(static c => $"'{c.Target}' has no operation '{c.Method}' to call."));

    protected override void OnCreated()
    {
        if (!IsInitialised)
        {
            Initialise();
        }
    }

    protected override void OnEnabled()
    {
        foreach (var layer in layers)
        {
            layer.Appear();
        }

        WakeLayers();
    }

    /// <summary>Does on a template what the first copy to be seen would wait for.</summary>
    internal void CompileAhead()
    {
        foreach (var (target, property) in controller?.Plan.Slots ?? [])
        {
            if (FindTarget(target) is { } o)
            {
                AnimatedProperty.CompileAhead(o, property);
            }
        }
    }

    internal void Step()
    {
        if (IsActiveAndEnabled)
        {
            Run((usesUnscaledTime ? Clock.UnscaledDelta : Clock.Delta) * Speed);
        }
    }

    /// <summary>Whether it leaves the list of those that are stepped.</summary>
    internal bool TrySleep()
    {
        isAwake = IsActiveAndEnabled && Array.Exists(layers, static l => !l.IsAtRest);
        return !isAwake;
    }

    internal double Read(int place) => values[place];

    internal Vector4 ReadSlot(int slot) => slots.Length > slot && slots[slot].Property is { } p ? p.Value : default;

    internal bool Holds((AnimatorCondition Test, int Parameter)[] when)
    {
        foreach (var (test, parameter) in when)
        {
            if (!test.Holds(values[parameter]))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Triggers are taken back once all layers had the chance to see them.</summary>
    internal void UseTriggers((AnimatorCondition Test, int Parameter)[] when)
    {
        foreach (var (_, parameter) in when)
        {
            if (plan!.Parameters[parameter].Kind == AnimatorParameterKind.Trigger)
            {
                usedTriggers.Add(parameter);
            }
        }
    }

    internal void Queue(AnimationCall call) => calls.Add(call);

    private void Run(float seconds)
    {
        foreach (var layer in layers)
        {
            layer.Advance(seconds);
        }

        foreach (var trigger in usedTriggers)
        {
            values[trigger] = 0;
        }

        usedTriggers.Clear();
        Apply();
        for (var i = 0; i < calls.Count; i++)
        {
            if (FindTarget(calls[i].Target) is { } target)
            {
                calls[i].Call(target);
            }
        }

        calls.Clear();
    }

    private void Apply()
    {
        for (var slot = 0; slot < slots.Length; slot++)
        {
            var (property, home) = slots[slot];
            if (property is null)
            {
                continue;
            }

            var (value, isDue) = (home, false);
            foreach (var layer in layers)
            {
                isDue |= layer.Apply(slot, home, ref value);
            }

            if (isDue)
            {
                property.Value = value;
                Animators.Touch(property.Target);
            }
        }
    }

    private void Initialise()
    {
        if (Ready() is not { } p)
        {
            return;
        }

        slots = [.. p.Slots.Select(s => FindProperty(s) is { } found ? (found, found.Value) : ((AnimatedProperty?)null, default(Vector4)))];
        foreach (var layer in layers)
        {
            layer.Start();
        }

        IsInitialised = true;
        // What starts hidden must not be seen for a frame.
        Apply();
        WakeLayers();
    }

    /// <summary>Takes back what the current states changed, and nothing else.</summary>
    private void GoHome()
    {
        for (var i = 0; i < slots.Length; i++)
        {
            if (slots[i].Property is { } property && Array.Exists(layers, l => l.HasSay(i)))
            {
                property.Value = slots[i].Home;
            }
        }

        slots = [];
    }

    /// <summary>Parameters and layers exist from the first question on, even before the first start.</summary>
    private AnimatorPlan? Ready()
    {
        if (plan is null && controller != null)
        {
            var wanted = controller!.Plan;
            values = [.. wanted.Parameters.Select(static p => (double)p.Default)];
            foreach (var (parameter, test, value) in start)
            {
                if (wanted.PlaceOf(NameHash.Of(parameter)) is >= 0 and var place)
                {
                    values[place] = test == AnimatorTest.On ? 1 : value;
                }
            }

            layers = [.. wanted.Layers.Select((l, i) => new LayerRun(this, l, i))];
            // Last of all, as the build's checks ask from several threads.
            plan = wanted;
        }

        return plan;
    }

    private LayerRun? LayerAt(int layer)
    {
        Ready();
        return layer >= 0 && layer < layers.Length ? layers[layer] : null;
    }

    private double Get(int id)
    {
        var place = Ready()?.PlaceOf(id) ?? -1;
        if (place < 0)
        {
            Warn(id);
            return 0;
        }

        return values[place];
    }

    private void Set(int id, double value)
    {
        var place = Ready()?.PlaceOf(id) ?? -1;
        if (place < 0)
        {
            Warn(id);
        }
        else if (values[place] != value)
        {
            values[place] = value;
            if (plan!.Drives[place])
            {
                WakeLayers();
            }
        }
    }

    private void Warn(int id)
    {
        if (LogsWarnings)
        {
            Log.Warning($"The animator of \"{Name}\" has no parameter of the hash {id}.");
        }
    }

    private void WakeLayers()
    {
        foreach (var layer in layers)
        {
            layer.Wake();
        }

        if (!isAwake && IsInitialised && IsActiveAndEnabled)
        {
            isAwake = true;
            Animators.Add(this);
        }
    }

    private AnimatedProperty? FindProperty((string Target, string Property) slot) =>
        FindTarget(slot.Target) is { } o ? AnimatedProperty.Find(o, slot.Property) : null;

    private SceneObject? FindTarget(string path) => path.Length == 0 ? SceneObject : SceneObject.Find(path);
}
