using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Switches its object off on all operating systems but the named ones.</summary>
public class KeepObjectActiveForPlatforms : Behaviour
{
    [Stored(Optional = true)] List<RuntimePlatform>? _keepVisiblePlatforms;

    protected override void OnEnabled()
    {
        if (_keepVisiblePlatforms != null)
            SceneObject.SetActive(_keepVisiblePlatforms.Contains(AppInfo.Platform));
    }
}
