using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Starts, hurries and collects a timed action, each with a button of its own.</summary>
public class ActionButtonsWidget : Widget<ActionDataContext>
{
    [Stored] Button _startButton;
    [Stored] Button _instantButton;
    [Stored(Optional = true)] Button? _completeButton;
    [Stored(Optional = true)] TextLocalizer? _startLabel;
    [Stored(Optional = true)] TextLocalizer? _instantLabel;
    [Stored(Optional = true)] TextLocalizer? _completeLabel;
    [Stored] bool _allowInstant;
    [Stored] bool _allowSpeedup;

    readonly List<(Button Button, Action Listener)> _listeners = [];

    protected override void OnDidBindContext()
    {
        StopListening();
        Listen(_startButton, ActionDataContext.ActionCommand.Start, m_context.StartActionSound);
        Listen(_instantButton, ActionDataContext.ActionCommand.Instant, m_context.InstantActionSound);
        Listen(_completeButton, ActionDataContext.ActionCommand.Collect, m_context.CollectActionSound);
    }

    protected override void OnAboutToReleaseContext() => StopListening();

    protected override void SetWidgetData()
    {
        var status = m_context.CurrentStatus;
        Show(_startButton, status == ActionDataContext.Status.Ready);
        Show(_instantButton, status == ActionDataContext.Status.Ready && _allowInstant || status == ActionDataContext.Status.InProgress && _allowSpeedup);
        Show(_completeButton, status == ActionDataContext.Status.Complete);
        foreach (var label in new[] { _startLabel, _instantLabel, _completeLabel })
        {
            if (label != null)
                label.SetIdentifierParams(m_context.Id);
        }
    }

    protected override void ClearWidgetData()
    {
        Show(_startButton, false);
        _startButton.SceneObject.SetActive(true);
        Show(_instantButton, false);
        Show(_completeButton, false);
    }

    void Listen(Button? button, ActionDataContext.ActionCommand command, GameEvents sound)
    {
        Action? callback = null;
        if (button == null || !m_context.TryGetCallback(command, ref callback))
            return;

        Action listener = () =>
        {
            callback!();
            sound.Post();
        };
        button.Clicked.Add(listener);
        _listeners.Add((button, listener));
    }

    void StopListening()
    {
        foreach (var (button, listener) in _listeners)
        {
            if (button != null)
                button.Clicked.Remove(listener);
        }

        _listeners.Clear();
    }

    static void Show(Button? button, bool visible)
    {
        if (button == null)
            return;
        button.SceneObject.SetActive(visible);
        button.Interactable = visible;
    }
}
