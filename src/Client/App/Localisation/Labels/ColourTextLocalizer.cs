/*
 * Turns the colours into hex strings and puts them in front of the text's parameters, so with two
 * colours the first real parameter stands third.
 */
using System;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>The first places of its text are colours, for the text's own colour marks; the parameters follow.</summary>
public class ColourTextLocalizer : TextLocalizer
{
    [Stored] Color[] _textColours = [];
    [Stored] Color _defaultColour = Color.White;

    object?[]? _noneColourArgs;

    /// <summary>Changes the first colour.</summary>
    public void SetColor(Color colour)
    {
        if (_textColours.Length == 0)
            _textColours = [colour];
        else
            _textColours[0] = colour;
        SetTextParameters(_noneColourArgs);
    }

    public override void SetLocalTextParameters(object?[]? args)
    {
        if (args == null)
            return;

        // Kept without the colours, so that SetColor can hand them on again without old colour
        // strings among them.
        _noneColourArgs = args;
        // Without own colours the default fills one place, so the parameters never start at the
        // first.
        Color[] colours = _textColours.Length > 0 ? _textColours : [_defaultColour];
        base.SetLocalTextParameters([.. colours.Select(Hex), .. args]);
    }

    public override void ClearTextParameters()
    {
        _noneColourArgs = null;
        base.ClearTextParameters();
    }

    static string Hex(Color colour)
    {
        // Opaque red, bytes 255, 0, 0, 255, becomes #FF0000FF.
        Color32 bytes = (Color32)colour;
        return $"#{Convert.ToHexString([bytes.R, bytes.G, bytes.B, bytes.A])}";
    }
}
