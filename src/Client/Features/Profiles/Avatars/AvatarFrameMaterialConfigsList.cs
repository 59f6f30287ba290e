using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>The portraits or frames over which light runs.</summary>
public class AvatarFrameMaterialConfigsList : SettingsAsset
{
    [Stored] List<AvatarFrameMaterialConfig?> _materialConfigs = [];

    public bool TryGetConfig(long id, [NotNullWhen(true)] out AvatarFrameMaterialConfig? config) => (config = _materialConfigs.Find(config => config?.artID == id)) != null;
}
