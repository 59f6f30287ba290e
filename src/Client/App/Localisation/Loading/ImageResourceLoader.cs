using System;

namespace Vantro.Client.UI;

public class ImageResourceLoader : AbstractGraphicResourceLoader<RawImage>
{
    public RawImage Image => _graphicComponent;

    protected override Type AssetType => typeof(Texture);

    protected override bool NeedRefresh() => _graphicComponent.Texture == null;

    protected override void Show(EngineObject? asset) => _graphicComponent.Texture = asset as Texture;
}
