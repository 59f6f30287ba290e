using System.Collections.Generic;
using Newtonsoft.Json;

namespace Halvane.Canvas;

/// <summary>A picture that came with the message.</summary>
public class ImageWidget : IGenericElement
{
    [JsonProperty("transform")] public CommonRectTransform? Transform;

    /// <summary>The key of a resource.</summary>
    [JsonProperty("image")] public string Image = "";

    /// <summary>Keeps its proportions.</summary>
    [JsonProperty("aspect")] public bool Aspect = true;

    public List<GenericWrapperElement?>? GetElements() => null;
    public IRenderable GetRenderable() => new ImageWidgetRender(Transform, Image, Aspect);
}

public class ImageWidgetRender(CommonRectTransform? transform, string imageKey, bool aspect) : GenericRenderable(transform)
{
    public override SceneObject Render(SceneObject parent, SchemaData data)
    {
        var made = Make("Image", parent);
        var image = made.AddComponent<Image>();
        (image.PreserveAspect, image.Sprite, image.Radius) = (aspect, AssetsPackage.AssetsApi?.GetSprite(imageKey), Corner);
        // An image without its picture would be a white field.
        image.Enabled = image.Sprite != null;
        return made;
    }
}
