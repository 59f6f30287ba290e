using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>Knows which element is selected and which lies under a pointer, and runs the input module.</summary>
public sealed class EventSystem : Behaviour
{
    private static readonly List<EventSystem> Running = [];
    [Stored(Optional = true)] private SceneObject? firstSelected;
    [Stored] private bool sendNavigation = true;

    /// <summary>Pixels on a plain desktop screen that a pointer moves before a press becomes a drag.</summary>
    [Stored] private float dragThreshold = 8;
    private readonly List<UiHit> hits = [];
    private readonly UiEvent plainEvent = new();
    private readonly PointerEvent probe = new() { PointerId = -100 };
    private readonly MousePointer mouse;
    private readonly FocusKeeper keeper;
    private InputModule? module;
    private bool isSelecting, showsFocus;

    public EventSystem() => (mouse, keeper) = (new MousePointer(this), new FocusKeeper(this));

    public static EventSystem? Current => Running.Count > 0 ? Running[^1] : null;

    /// <summary>The element that has the keyboard.</summary>
    public SceneObject? Selected { get; private set; }

    /// <summary>Selected when a module starts and nothing else is.</summary>
    public SceneObject? FirstSelected { get => firstSelected; set => firstSelected = value; }

    /// <summary>Whether keys move the selection, submit and cancel.</summary>
    public bool SendNavigation { get => sendNavigation; set => sendNavigation = value; }

    /// <summary>In pixels of this screen.</summary>
    public float DragThreshold => dragThreshold * Math.Max(1, Screen.Dpi / 96);

    /// <summary>The player last used the keyboard, so the selected element should show that it is.</summary>
    public bool ShowsFocus
    {
        get => showsFocus;
        internal set
        {
            if (showsFocus != value)
            {
                showsFocus = value;
                (Selected == null ? null : Selected!.GetComponent<Selectable>())?.ShowState(instant: false);
            }
        }
    }

    public InputModule? Module => module;

    /// <summary>The element under the mouse; null over the scene, and while its left button is held.</summary>
    public SceneObject? Hovered => mouse.Hovered;

    /// <inheritdoc cref="InputModule.Owns"/>
    public bool Owns(Touch touch) => module?.Owns(touch) == true;

    public void Select(SceneObject? o)
    {
        if (isSelecting || ReferenceEquals(o, Selected))
        {
            return;
        }

        isSelecting = true;
        plainEvent.Reset();
        UiEvents.Send(Selected, plainEvent, UiEvents.Deselect);
        Selected = o;
        plainEvent.Reset();
        UiEvents.Send(Selected, plainEvent, UiEvents.Select);
        isSelecting = false;
    }

    /// <summary>All that lies under a pointer, the front-most first.</summary>
    public void RaycastAll(PointerEvent e, List<UiHit> found)
    {
        found.Clear();
        GraphicRaycast.Append(e.Position, found);
        for (var i = 0; i < Raycaster.All.Count; i++)
        {
            Raycaster.All[i].Raycast(e, found);
        }

        if (Raycaster.All.Count > 0)
        {
            found.Sort();
        }
    }

    public void RaycastAll(Vector2 screenPoint, List<UiHit> found)
    {
        probe.Position = screenPoint;
        RaycastAll(probe, found);
    }

    /// <summary>The front-most element at a place, or null.</summary>
    public UiHit? Raycast(PointerEvent e)
    {
        RaycastAll(e, hits);
        return hits.Count > 0 ? hits[0] : null;
    }

    public UiHit? Raycast(Vector2 screenPoint)
    {
        probe.Position = screenPoint;
        return Raycast(probe);
    }

    protected override void OnEnabled() => Running.Add(this);

    protected override void OnDisabled()
    {
        Running.Remove(this);
        SwitchTo(null);
    }

    internal static void StepCurrent() => Current?.Step();

    private void Step()
    {
        if (Selected is { IsDestroyed: true })
        {
            Selected = null;
        }

        InputModule? wanted = null;
        for (var i = 0; i < SceneObject.Components.Count; i++)
        {
            if (SceneObject.Components[i] is InputModule { IsActiveAndEnabled: true } candidate)
            {
                candidate.UpdateModule();
                wanted ??= candidate.IsSupported && candidate.ShouldActivate ? candidate : null;
            }
        }

        // Without a reason to change, the last one goes on.
        if (wanted is not null || module is not { IsActiveAndEnabled: true })
        {
            SwitchTo(wanted);
        }

        mouse.GiveWay();
        module?.Process();
        keeper.Step();
        mouse.Step();
    }

    /// <inheritdoc cref="FocusKeeper.IsTooNew"/>
    internal bool IsFocusTooNew => keeper.IsTooNew;

    /// <inheritdoc cref="FocusKeeper.LeadBackInto"/>
    public bool LeadKeysBackInto(Transform opened) => keeper.LeadBackInto(opened);

    /// <inheritdoc cref="FocusKeeper.LeadInto"/>
    public void LeadKeysInto(Transform opened) => keeper.LeadInto(opened);

    /// <summary>Gives the focus to a control, as the player needs one.</summary>
    internal void LeadKeys() => keeper.Lead(isAsked: true);

    private void SwitchTo(InputModule? next)
    {
        if (!ReferenceEquals(next, module))
        {
            module?.Deactivate();
            module = next;
            module?.Activate();
        }
    }
}
