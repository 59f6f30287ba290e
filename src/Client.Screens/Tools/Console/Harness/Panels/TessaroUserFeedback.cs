using System;
using System.Collections;
using System.Linq;

namespace Halvane.Tessaro;

/// <summary>Says how a test went, and lets the object that it is about glow red.</summary>
public sealed class TessaroUserFeedback : Behaviour
{
    /// <summary>How long an object goes on glowing when the message has been closed.</summary>
    const float AfterGlow = 10;

    static readonly Color Highlighted = new(1, 0, 0);

    [Stored] Label _feedbackMessageText;
    [Stored] Color _errorColor = Color.White;
    [Stored] Color _defaultColor = Color.White;
    [Stored] CanvasGroup _canvasGroup;

    /// <summary>Infinite while the message stands.</summary>
    double _endHighlightTime;
    Routine? _highlight;

    public bool IsVisible
    {
        get => _canvasGroup.Alpha > 0.5f;
        private set
        {
            (_canvasGroup.Alpha, _canvasGroup.BlocksRaycasts, _canvasGroup.Interactable) = (value ? 1 : 0, value, value);
            _endHighlightTime = value ? double.PositiveInfinity : Clock.UnscaledTime + AfterGlow;
        }
    }

    protected override void OnCreated()
    {
        IsVisible = false;
        TessaroTestRunner.OnTestFailure += ShowFailure;
        TessaroTestRunner.OnTestSuccess += ShowSuccess;
    }

    public void ShowFeedback(string message, bool isError)
    {
        (_feedbackMessageText.Text, _feedbackMessageText.Color) = (message, isError ? _errorColor : _defaultColor);
        IsVisible = true;
    }

    public void Dismiss() => IsVisible = false;

    /// <summary>Points at one object at a time.</summary>
    public void Highlight(SceneObject target)
    {
        StopRoutine(_highlight);
        _highlight = StartRoutine(HighlightTestFailureObject(target));
    }

    /// <summary>A second towards red and a second back, until the message has been closed for a while.</summary>
    IEnumerator HighlightTestFailureObject(SceneObject target)
    {
        var graphics = target.GetComponentsInChildren<Graphic>().Select(static graphic => (Graphic: graphic, graphic.Color)).ToList();
        try
        {
            for (var begin = Clock.UnscaledTime; target != null && Clock.UnscaledTime < _endHighlightTime;)
            {
                var t = 1 - MathF.Abs((float)((Clock.UnscaledTime - begin) % 2) - 1);
                Paint(color => Color.Lerp(color, Highlighted.WithAlpha(color.A), t));
                yield return null;
            }
        }
        finally
        {
            Paint(static color => color);
        }

        void Paint(Func<Color, Color> change)
        {
            foreach (var (graphic, color) in graphics.Where(static one => one.Graphic != null))
                graphic.Color = change(color);
        }
    }

    void ShowFailure(TessaroTest test, TessaroCommand command, int index) =>
        ShowFeedback($"Tessaro test \"{test.Name}\" failed at step #{index + 1} <i>{PlainText.Of($"{command.CommandName} {command.TargetDisplayName}")}</i>", isError: true);

    void ShowSuccess(TessaroTest test) => ShowFeedback($"Tessaro test \"{test.Name}\" completed successfully.", isError: false);
}
