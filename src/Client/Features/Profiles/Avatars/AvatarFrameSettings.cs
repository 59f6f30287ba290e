using System;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>The portrait and frame that the game's own messages wear. Nobody else can wear that art, nor any with a higher number.</summary>
public class AvatarFrameSettings : SettingsAsset
{
    [Stored] AvatarFrameId _admin = new();

    public AvatarFrameId Admin => _admin;

    public bool IgnoreAvatarInUI(long artId) => artId >= _admin.FrameId || artId >= _admin.AvatarId;

    [Serializable]
    public sealed class AvatarFrameId
    {
        const long FirstReserved = 100000;

        [Stored] public long AvatarId = FirstReserved;
        [Stored] public long FrameId = FirstReserved;
    }
}
