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

    /// <summary>
    /// What has no letters, as "12 %", begins where the words of the language do, and so does a sentence that begins with a foreign name.
    /// Foreign words alone keep their own direction.
    /// </summary>
    internal static TextDirection DirectionOf(string text) =>
        language != "ar" || (text.Any(char.IsLetter) && !text.Any(IsFromRight)) ? TextDirection.FromText : TextDirection.RightToLeft;

    private static bool IsFromRight(char letter) => CharacterData.Bidi(letter) is BidiClass.R or BidiClass.AL;

    private static void SetAllAnew()
    {
        foreach (var canvas in Canvas.All)
        {
            if (canvas.IsRoot)
            {
                canvas.Transform.TellAll(Behaviour.Hooks.CanvasChanged);
            }
        }
    }
}
