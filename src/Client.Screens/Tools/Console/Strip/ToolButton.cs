/*
 * Show ties the button to one window and to the handler for presses, and has to come before ShowAt
 * and the first update, which both use that window. After that the button reads the window's state
 * and badge in each update, so nobody has to notify it.
 */
using System;

namespace Vantro.Client.Tools;

/// <summary>Opens and closes the window of a tool. It is lit while that is open.</summary>
public sealed class ToolButton : Behaviour
{
    [Stored] Button _button;
    [Stored] Image _icon;
    [Stored] Label _title;
    [Stored] SceneObject _open;
    [Stored] Label _badge;
    [Stored] Label _key;

    ToolWindow _window = null!;

    public void Show(ToolWindow window, Action<ToolWindow> press)
    {
        _window = window;
        (_icon.Sprite, _title.Text, _key.Text) = (window.Icon, window.Title, window.Key == Key.None ? "" : $"{window.Key}");
        // Each call adds a handler and removes none, so Show is meant for a fresh button.
        _button.Clicked.Add(() => press(window));
    }

    public void ShowAt(ToolTime now)
    {
        SceneObject.SetActive(_window.IsOfUse(now));
        // A window that is no longer of use is closed too, as its button vanishes and couldn't
        // close it.
        if (!_window.IsOfUse(now))
            _window.Close();
    }

    protected override void OnUpdate()
    {
        _open.SetActive(_window.IsOpen);
        _badge.Text = _window.Badge;
    }
}
