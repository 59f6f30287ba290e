using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Halvane.Canvas;

/// <summary>How buttons of layouts look. Without a picture of their own they are a plain field, which a background inside may colour.</summary>
public class ButtonData
{
    public Sprite? Default { get; set; }

    public void Apply(Image image)
    {
        if (Default != null)
            image.Sprite = Default;
    }
}

public static class CloseButtonData
{
    public static ButtonData ButtonData { get; } = new();
}

public static class GenericButtonData
{
    public static ButtonData ButtonData { get; } = new();
}
