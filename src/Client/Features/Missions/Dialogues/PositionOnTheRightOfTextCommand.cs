using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Orvex.Dialogue;

/// <summary>Puts something behind the end of a text, once it is laid out.</summary>
[Serializable]
public class PositionOnTheRightOfTextCommand
{
    [Stored] RectTransform _elementToPosition = null!;
    [Stored] Label _text = null!;
    [Stored] RectTransform _textRect = null!;
    [Stored] float _horizontalOffset;

    Routine? _placing;

    public void Run()
    {
        if (Hub.SafeGetCoroutine() is not { } host)
            return;
        if (_placing != null)
            host.StopCoroutine(_placing);
        _placing = host.StartCoroutine(Place());
    }

    IEnumerator Place()
    {
        _elementToPosition.SceneObject.SetActive(false);
        yield return null;
        while (_text != null && !_text.IsActiveAndEnabled)
            yield return null;

        // The screen may have gone meanwhile.
        if (_text != null)
        {
            _elementToPosition.SceneObject.SetActive(true);
            TextPositioningUtils.PositionOnTheRight(_textRect, _elementToPosition, _text, _horizontalOffset);
        }

        _placing = null;
    }
}

public static class TextPositioningUtils
{
    /// <param name="element">Hangs at the right edge of the text's rectangle, and keeps its height.</param>
    public static void PositionOnTheRight(RectTransform textRect, RectTransform element, Label text, float horizontalOffset)
    {
        var width = text.PreferredSize(textRect.Size.X).X;
        element.AnchoredPosition = new Vector2(horizontalOffset - (textRect.Size.X - width), element.AnchoredPosition.Y);
    }
}
