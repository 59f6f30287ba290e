#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>Draws a portrait: a sign on its colour, in a frame. They stand in content/resources/Signs.xml and SignColours.xml, by art id.</summary>
public class FrameAndAvatarWidget : Widget<FrameAndAvatarContext>
{
    [Stored] ImageSelector _avatarImage = null!;
    [Stored] ColourSelector _avatarColour = null!;
    [Stored] ColourSelector _frameColour = null!;

    protected override void SetWidgetData()
    {
        if (m_context.AvatarItem?.IdRefs is { } avatar)
            _avatarImage.Identifier = _avatarColour.Identifier = $"avatar_{avatar.ArtId}";
        if (m_context.FrameItem?.IdRefs is { } frame)
            _frameColour.Identifier = $"frame_{frame.ArtId}";
    }
}
