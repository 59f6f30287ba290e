using System;
using System.Linq;
using Vantro.Engine.Text;

namespace Vantro.Engine.Ui;

/// <summary>What all labels share. The host brings the game's fonts; without one every letter is equally wide.</summary>
public static class Fonts
{
    private static TextLayouter layouter = new(new FixedWidthShaper());
    private static string language = "en";

    public static TextLayouter Layouter
    {
        get => layouter;
        set
        {
            layouter = value;
            SetAllAnew();
        }
    }

    /// <summary>Tag of the game's language, as "ja".</summary>
    public static string Language
    {
        get => language;
        set
        {
            if (language != value)
            {
                language = value;
                SetAllAnew();
            }
        }
    }

    public static bool ReadsFromRight => language == "ar";

    /// <summary>1 where lines begin at the left, -1 where they begin at the right. Elements turn round by themselves, what stands beside them in a scene doesn't.</summary>
    public static int Side => ReadsFromRight ? -1 : 1;

    /// <summary>Where lines begin at the right, all do, also foreign names. Files place words as they stand in a text that is read from the left.</summary>
    internal static TextAlignment SideOf(TextAlignment align) => !ReadsFromRight ? align : align switch
    {
        TextAlignment.Start or TextAlignment.Left => TextAlignment.Right,
        TextAlignment.End or TextAlignment.Right => TextAlignment.Left,
        _ => align,
    };

    /// <summary>
    /// What has no letters, as "12 %", begins where the words of the language do, and so does a sentence that begins with a foreign name.
    /// Foreign words alone keep their own direction, and a number keeps its sign in front. What stands isolated in a text has no say in it.
    /// </summary>
    internal static TextDirection DirectionOf(string text)
    {
        if (!ReadsFromRight || text is ['-' or '+', >= '0' and <= '9', ..])
        {
            return TextDirection.FromText;
        }

        var (depth, hasLetters) = (0, false);
        foreach (var letter in text)
        {
            var kind = CharacterData.Bidi(letter);
            if (kind is BidiClass.LRI or BidiClass.RLI or BidiClass.FSI)
            {
                depth++;
            }
            else if (kind == BidiClass.PDI)
            {
                depth = Math.Max(0, depth - 1);
            }
            else if (depth == 0)
            {
                if (kind is BidiClass.R or BidiClass.AL)
                {
                    return TextDirection.RightToLeft;
                }

                hasLetters |= char.IsLetter(letter);
            }
        }

        return hasLetters ? TextDirection.FromText : TextDirection.RightToLeft;
    }

    private static void SetAllAnew()
    {
        foreach (var canvas in Canvas.All)
        {
            if (canvas.IsRoot)
            {
                canvas.Fit();
                canvas.Transform.TellAll(Behaviour.Hooks.CanvasChanged);
            }
        }
    }
}
