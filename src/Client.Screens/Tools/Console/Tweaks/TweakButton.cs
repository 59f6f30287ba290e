/*
 * Keeps a label, a context and a callback, all replaced together by SetData; OnClick hands the
 * kept context to the callback and does nothing while that is null.
 */
namespace Vantro.Client.Tools;

/// <summary>Calls something with what it was given.</summary>
public sealed class TweakButton : Behaviour
{
    public delegate void OnClickTweakEvent(object? context);

    [Stored] Label _label;

    object? _context;
    OnClickTweakEvent? _callback;

    public void SetData(string text, object? context, OnClickTweakEvent? callback) => (_label.Text, _context, _callback) = (text, context, callback);

    public void OnClick() => _callback?.Invoke(_context);
}
