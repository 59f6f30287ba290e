using System;
using System.Collections;

namespace Vantro.Client.Core.Systems;

/// <summary>Fades the scenery of the galaxy by the height of the camera, and switches off what is out of its band.</summary>
public class GalaxyViewCullingSystem : RuntimeSystem
{
    [Stored] AssetBundleResource _galaxyCullMemberRuntimeSet = new();
    [Stored(Optional = true)] RuntimeEvent? _cullEvent;
    [Stored] GalaxyCullSettings _defaultSettings = null!;
    [Stored] SectionID[] _enabledSections = [];

    // The heights of the camera that count as 0 and 1.
    [Stored] public float CameraMin;
    [Stored] public float CameraMax = 1;

    GalaxyCullMemberRuntimeSet? _set;

    public override void Initialize() => LoadRuntimeSet().RunApart();

    public override void Update()
    {
        var camera = CameraUtility.CurrentPrimaryCamera;
        if (_set == null || !SectionEnabled() || camera == null)
            return;

        var height = (camera.Transform.Position.Y - CameraMin) / (CameraMax - CameraMin);
        // Nobody has chosen a level before the login.
        var level = GameSettingsManager.QualitySetting.Get();
        level = level == QualityManagerSetting.Auto ? QualityManagerSetting.LD : level;
        for (var i = 0; i < _set.Items.Count; i++)
        {
            var member = _set.Items[i];
            var settings = member.GalaxyCullSettings != null ? member.GalaxyCullSettings! : _defaultSettings;
            if (settings.GetSetting(level) is not { } band)
                continue;

            member.UpdateAlpha((height - band.MinY) / (band.MaxY - band.MinY));
            if (member.Toggle(height > band.MinY && height < band.MaxY) && _cullEvent != null)
                _cullEvent.Raise();
        }
    }

    public bool SectionEnabled() =>
        !SectionManager.IsChanging && Array.IndexOf(_enabledSections, SectionManager.Current) >= 0;

    IEnumerator LoadRuntimeSet()
    {
        yield return new WaitForAssetLookup();
        yield return WaitForLoadedResource.LoadAndWait(_galaxyCullMemberRuntimeSet, this, false);
        _set = _galaxyCullMemberRuntimeSet.LoadedResource as GalaxyCullMemberRuntimeSet;
    }
}
