using System;

namespace Vantro.Client.UI;

public class SpriteResourceLoader : AbstractGraphicResourceLoader<Image>
{
    protected override Type AssetType => typeof(Sprite);

    protected override bool NeedRefresh() => _graphicComponent.Sprite == null;

    protected override void Show(EngineObject? asset) => _graphicComponent.Sprite = asset as Sprite;
}
