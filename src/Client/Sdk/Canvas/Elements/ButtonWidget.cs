/*
 * Reads a button from JSON and draws one that closes the message when pressed. Render makes the
 * object with its image, click handler, look and sound. Its children are drawn into it afterwards,
 * and then Dress styles the words and picks the field that answers the pointer. A press closes the
 * canvas, reports the tap and opens the action, in that order.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Halvane.InAppMessaging;
using Newtonsoft.Json;

namespace Halvane.Canvas;

/// <summary>Closes the message, and may lead somewhere.</summary>
public class ButtonWidget : IGenericElement
{
    [JsonProperty("transform")] public CommonRectTransform? Transform;

    /// <summary>Width and height.</summary>
    [JsonProperty("size")] public string[]? Size;

    /// <summary>A link or an address; empty for nowhere.</summary>
    [JsonProperty("action")] public string? Action;
    [JsonProperty("button_type")] public string? ButtonType;

    /// <summary>Names the button in reports.</summary>
    [JsonProperty("button_id")] public string? ButtonId;
    [JsonProperty("elements")] public List<GenericWrapperElement?>? Elements;

    public List<GenericWrapperElement?>? GetElements() => Elements;

    /// <summary>
    /// Enum.TryParse also takes numbers, so "7" would pass it; IsDefined sends that to Generic,
    /// where a missing type ends up as well.
    /// </summary>
    public IRenderable GetRenderable() => new ButtonWidgetRender(Transform, Size, Action,
        Enum.TryParse(ButtonType, ignoreCase: true, out Canvas.ButtonType type) && Enum.IsDefined(type) ? type : Canvas.ButtonType.Generic, ButtonId ?? "");
}

public class ButtonWidgetRender(CommonRectTransform? transform, string[]? size, string? action, ButtonType type, string buttonId) : HoldingRenderable(transform)
{
    static readonly Vector2 UsualSize = new(240, 56);

    public override SceneObject Render(SceneObject parent, SchemaData data)
    {
        var made = Make("Button", parent);
        // A size of ["300", "80"] gives an upper offset of (300, 80). With fewer than two entries
        // UsualSize is taken.
        var area = (RectTransform)made.Transform;
        (area.OffsetMin, area.OffsetMax) = (Vector2.Zero, size is [var width, var height, ..] ? new Vector2(Whole(width), Whole(height)) : UsualSize);
        var image = made.AddComponent<Image>();
        image.PreserveAspect = type == ButtonType.Close;
        made.AddComponent<Button>().Clicked.Add(() => Press(data));
        made.AddComponent<StateLook>();
        made.AddComponent<StateSound>();
        return made;
    }

    /// <summary>Lets the button answer the pointer by the field that the player sees, and its words look as on every other button.</summary>
    public static void Dress(SceneObject button)
    {
        foreach (var words in button.GetComponentsInChildren<Label>())
            (words.Font, words.FontStyle, words.LetterSpacing) = ("heading", FontStyle.Bold, 0.04f);
        // The first direct child with a box or an image becomes the field. A background puts
        // itself first among the children, so it wins over pictures. A button without such a child
        // keeps its own image as it is.
        if (button.Transform.Children.Select(static child => child.SceneObject.GetComponent<Graphic>()).FirstOrDefault(static field => field is Box or Image) is not { } field)
            return;

        button.GetComponent<StateLook>()!.Target = field;
        // The button's own white picture would look out at the corners.
        button.GetComponent<Image>()!.Color = Color.Clear;
    }

    /// <summary>
    /// Whole numbers only: "56" gives 56, while "56.5" gives 0.
    /// </summary>
    static int Whole(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    void Press(SchemaData data)
    {
        CanvasPackage.SchemaRenderApi!.CloseCanvas();
        // For message "promo", a Close button with the id "x" is reported as
        // "promo-CloseButton-x".
        CanvasPackage.InternalSchemaRenderApi!.TrackButtonInteraction(UIInteractionType.Tap, data, $"{data.ID}-{type}Button-{buttonId}");
        MessageLink.Open(action);
    }
}
