/*
 * Stands between the action widgets of a screen and the owner of its context. Binding a context
 * presents its target to those of three optional widgets that are set, with this controller as
 * their handler, and releasing it releases the same widgets. Questions about status and requests
 * that reach the controller go on to the owner, and a request that has begun refreshes the screen.
 * Subclasses name the target and may react to a request's result or change it.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>Runs a screen with actions: it hands each click to the owner of the screen's context, and shows what has changed.</summary>
public abstract class ActionViewController<T> : ViewController<T>, IActionHandler where T : IOwnedContext<IActionHandler>
{
    public static readonly int RefreshTriggerHash = NameHash.Of("RefreshTrigger");

    [Stored(Optional = true)] ActionGroupWidget? _actionsGroup;
    [Stored(Optional = true)] protected ActionElementWidget? _singleAction;
    [Stored(Optional = true)] ActionableJobWidget? _singleActionableJobWidget;

    /// <summary>Gets "RefreshTrigger" after a request, instead of the whole screen being drawn anew.</summary>
    [Stored(Optional = true)] Animator? _refreshingAnimator;
    [Stored] bool _triggerRefresh = true;

    /// <summary>
    /// While no context or owner is there, an action counts as disabled instead of failing.
    /// </summary>
    public virtual ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        CanvasContext?.Owner?.GetGenericActionStatus(target, type, behaviourMask) ?? ActionStatus.Disabled;

    /// <summary>
    /// Works out the costs and goes on to the overload that takes them, so an override of that one
    /// sees both kinds of request.
    /// </summary>
    public virtual bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, ActionCosts.For(target, type, behaviourMask), behaviourMask, callback);

    public virtual bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback)
    {
        // A missing context or owner gives null, which the comparison turns into false: nothing is
        // refreshed, and the caller hears that nothing began.
        var begun = CanvasContext?.Owner?.RequestAction(target, type, index, costs, behaviourMask, callback) == true;
        if (begun && _triggerRefresh)
        {
            if (_refreshingAnimator != null)
                _refreshingAnimator.SetTriggerWrapper(RefreshTriggerHash);
            else
                canvasController.RefreshAppearance();
        }

        return OnRequestActionInternal(begun);
    }

    /// <summary>The thing that the screen's actions are about.</summary>
    protected abstract IActionData? GetTarget();

    /// <summary>
    /// Runs after the refresh, and for refused requests too; what it returns is what the caller of
    /// RequestAction gets.
    /// </summary>
    protected virtual bool OnRequestActionInternal(bool result) => result;

    protected override void OnDidBindCanvasContext() => BindTarget();

    /// <summary>Called again for a context that is about something else by now.</summary>
    protected void BindTarget()
    {
        // May be null, and is handed to the widgets as it is.
        var target = GetTarget();
        foreach (var widget in Widgets)
            widget.Present(this, target);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        foreach (var widget in Widgets)
            widget.ReleaseDataContext();
    }

    /// <summary>
    /// Leaves out the widgets that a screen has not set, so that binding and releasing cover the
    /// same ones without checks of their own.
    /// </summary>
    IEnumerable<Widget> Widgets
    {
        get
        {
            if (_actionsGroup != null)
                yield return _actionsGroup;
            if (_singleAction != null)
                yield return _singleAction;
            if (_singleActionableJobWidget != null)
                yield return _singleActionableJobWidget;
        }
    }
}
