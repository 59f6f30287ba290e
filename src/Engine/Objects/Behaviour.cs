using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>
/// A component with a life: created, enabled, started before its first update, updated, disabled, destroyed. A step that
/// throws is logged and ends only itself.
/// </summary>
public abstract class Behaviour : Component
{
    [Stored] private bool enabled = true;
    private bool created;
    private bool running;
    private bool started;
    private bool resting;
    private HeardNews heard;

    /// <summary>The behaviour's routines, and some that are done already. Null for the many components that never start one.</summary>
    internal List<Routine>? Hosted;

    /// <summary>The component's places among those that are called each frame; 0 for none.</summary>
    internal int FixedUpdateTicket;
    internal int UpdateTicket;
    internal int LateUpdateTicket;

    /// <summary>The component's own switch. See <see cref="IsActiveAndEnabled"/> for what counts.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled != value)
            {
                enabled = value;
                Refresh();
            }
        }
    }

    public bool IsActiveAndEnabled => enabled && !IsDestroyed && SceneObject.ActiveInHierarchy;

    /// <summary>Whether the creation step has run.</summary>
    public bool IsCreated => created;

    /// <summary>Whether <see cref="OnEnabled"/> is running.</summary>
    protected bool IsBeingEnabled { get; private set; }

    /// <summary>Runs the routine's first step at once, then one a frame. It ends with its component.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => Routines.Stop(routine);

    public void StopAllRoutines() => Routines.StopAll(this);

    /// <summary>
    /// Joins news until what has just begun ends, as in <c>Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnAllianceChanged)</c>: called in <see cref="OnEnabled"/>, until the
    /// component is disabled. It has left when <see cref="OnDisabled"/> runs. Screens, widgets and others have more that begins and ends. Whoever listens as
    /// long as it exists joins with += instead.
    /// </summary>
    protected void Hear<TNews, T>(ref TNews news, T listener) where TNews : struct, INews<T> where T : Delegate => KeepHeard(news.Join(listener), listener);

    /// <inheritdoc cref="Hear{TNews, T}"/>
    protected void Hear<T>(ref News<T> news, T listener) where T : Delegate => Hear<News<T>, T>(ref news, listener);

    /// <inheritdoc cref="Hear{TNews, T}"/>
    protected void Hear(EngineEvent news, Action listener)
    {
        news.Add(listener);
        KeepHeard(news, listener);
    }

    /// <inheritdoc cref="Hear{TNews, T}"/>
    protected void Hear<T>(EngineEvent<T> news, Action<T> listener)
    {
        news.Add(listener);
        KeepHeard(news, listener);
    }

    /// <summary>Where more begins and ends than <see cref="OnEnabled"/>, what is heard is kept until then.</summary>
    protected virtual void KeepHeard(IListeners joined, Delegate listener) => heard.Keep(joined, listener);

    /// <summary>Stored fields have their values; runs before creation and for inactive objects too.</summary>
    protected virtual void OnLoaded() { }

    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    protected virtual void OnStarted() { }

    /// <summary>Runs as often as it takes to keep pace with the game's time in steps of <see cref="Clock.FixedDelta"/>.</summary>
    protected virtual void OnFixedUpdate() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnLateUpdate() { }

    /// <summary>The animators have written this frame's values.</summary>
    protected virtual void OnAnimated() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    /// <summary>The component ends and was never created, as its object was never shown. What others hold of it can be taken back.</summary>
    protected virtual void OnDiscarded() { }

    protected virtual void OnParentChanging() { }

    protected virtual void OnParentChanged() { }

    protected virtual void OnChildrenChanged() { }

    /// <summary>The canvas above, or its settings, changed.</summary>
    protected virtual void OnCanvasChanged() { }

    protected virtual void OnRectChanged() { }

    protected virtual void OnPaused(bool paused) { }

    protected virtual void OnFocused(bool focused) { }

    protected virtual void OnQuit() { }

    /// <summary>Isn't called each frame any more until <see cref="Wake"/>: for those of which there are thousands, and which mostly have nothing to do.</summary>
    private protected void Rest()
    {
        resting = true;
        FrameSteps.Remove(this);
    }

    private protected void Wake()
    {
        if (resting && running)
        {
            FrameSteps.Add(this, started);
        }

        resting = false;
    }

    internal override void Create()
    {
        if (!created)
        {
            created = true;
            Guard.Run(this, static b => b.OnCreated());
        }

        Refresh();
    }

    internal override void Refresh()
    {
        // A last hook that switches the component on again doesn't bring it back.
        var run = created && IsActiveAndEnabled && !IsEnding;
        if (run == running)
        {
            return;
        }

        running = run;
        if (run)
        {
            resting = false;
            FrameSteps.Add(this, started);
            IsBeingEnabled = true;
            Guard.Run(this, static b => b.OnEnabled());
            IsBeingEnabled = false;
        }
        else
        {
            FrameSteps.Remove(this);
            heard.Forget();
            Guard.Run(this, static b => b.OnDisabled());
            if (!SceneObject.ActiveInHierarchy)
            {
                Routines.StopAll(this);
            }
        }
    }

    internal void Start()
    {
        if (!started && running)
        {
            started = true;
            Guard.Run(this, static b => b.OnStarted());
        }
    }

    private protected override void Kill()
    {
        heard.Forget();
        if (running)
        {
            running = false;
            FrameSteps.Remove(this);
            Guard.Run(this, static b => b.OnDisabled());
        }

        Routines.StopAll(this);
        if (created)
        {
            Guard.Run(this, static b => b.OnDestroyed());
            Routines.StopAll(this);
        }
        else
        {
            Guard.Run(this, static b => b.OnDiscarded());
        }

        base.Kill();
    }

    /// <summary>The hooks as the engine calls them.</summary>
    internal static class Hooks
    {
        public const string FixedUpdate = nameof(OnFixedUpdate);
        public const string Update = nameof(OnUpdate);
        public const string LateUpdate = nameof(OnLateUpdate);
        public static readonly Action<Behaviour> Loaded = static b => b.OnLoaded();
        public static readonly Action<Behaviour> FixedUpdated = static b => b.OnFixedUpdate();
        public static readonly Action<Behaviour> Updated = static b => b.OnUpdate();
        public static readonly Action<Behaviour> LateUpdated = static b => b.OnLateUpdate();
        public static readonly Action<Behaviour> Animated = static b => b.OnAnimated();
        public static readonly Action<Behaviour> ParentChanging = static b => b.OnParentChanging();
        public static readonly Action<Behaviour> ParentChanged = static b => b.OnParentChanged();
        public static readonly Action<Behaviour> ChildrenChanged = static b => b.OnChildrenChanged();
        public static readonly Action<Behaviour> CanvasChanged = static b => b.OnCanvasChanged();
        public static readonly Action<Behaviour> RectChanged = static b => b.OnRectChanged();
        public static readonly Action<Behaviour> Quit = static b => b.OnQuit();

        public static Action<Behaviour> Paused(bool paused) => b => b.OnPaused(paused);

        public static Action<Behaviour> Focused(bool focused) => b => b.OnFocused(focused);
    }
}
