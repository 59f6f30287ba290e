using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>Only on these systems the object is there.</summary>
public class KeepObjectActiveForPlatforms : Behaviour
{
    [Stored(Optional = true)] List<RuntimePlatform>? _keepVisiblePlatforms;

    protected override void OnEnabled()
    {
        if (_keepVisiblePlatforms != null)
            SceneObject.SetActive(_keepVisiblePlatforms.Contains(AppInfo.Platform));
    }
}
