#nullable disable
using System.Collections;
using Halvane;
using Vantro.Client.Core.Collections;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Client.Core.Systems;

/// <summary>Draws the stations of the system on view, each in all the looks that fit it. They share a handful of meshes.</summary>
public class NavigationStarbaseEntitySystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _set;
    [Stored] SystemStarbaseRenderSettings[] _settings = [];

    readonly DrawnMeshes _drawn = new("Draw starbases");
    Routine _loading;
    int _renderLayer;

    public override void Initialize()
    {
        _renderLayer = Layers.IndexOf("Ship");
        HalvanePlatform.Instance.LeaveErrorReportingBreadcrumb($"Clearing NavigationStarbaseEntityManager _set.Items runtime Set - Count: {_set.Items.Count}");
        _set.Clear();
        Hub.SectionManager.OnEnterSection += SectionManagerOnOnEnterSection;
        Hub.SectionManager.OnLeaveSection += SectionManagerOnLeaveSection;
        // The map is there already, and nobody enters it again.
        if (SectionSceneChangeController.IsNavigationSection(Hub.SectionManager.CurrentSection))
            StartLoading();
    }

    public override void Update()
    {
        foreach (var entity in _set.Span)
        {
            if (entity == null)
            {
                HalvanePlatform.Instance.LeaveErrorReportingBreadcrumb("NavigationStarbaseEntityManager: an entity has no scene object any more");
                return;
            }

            if (entity.SceneObject.ActiveSelf)
                continue;

            entity.SceneObject.SetActive(true);
            break;
        }

        _drawn.Begin();
        var zoom = MapView.ZoomLevel;
        foreach (var entity in _set.Span)
        {
            if (((NavigationStarbaseEntity)entity).Data is not { } station)
                continue;

            foreach (var look in _settings)
                if (look is { Loaded: true } && look.Matches(station, zoom))
                    _drawn.Draw(look.Mesh, look.Materials, entity.Transform.Position, look.Rotation, look.LocalScale, _renderLayer);
        }

        _drawn.End();
    }

    public override void Destroy()
    {
        Hub.SectionManager.OnEnterSection -= SectionManagerOnOnEnterSection;
        Hub.SectionManager.OnLeaveSection -= SectionManagerOnLeaveSection;
        _drawn.Clear();
        Unload();
    }

    public IEnumerator LoadResources()
    {
        foreach (var look in _settings)
            if (look is { Loaded: false })
                yield return look.LoadAsset();
        _loading = null;
    }

    /// <summary>Only where memory is short.</summary>
    public void UnloadResources()
    {
        if (QualityManager.Instance.IsLowMemoryDevice)
            Unload();
    }

    CheckFeedback SectionManagerOnOnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._03_ActivateSection && SectionSceneChangeController.IsNavigationSection(status.CurrentSection))
            StartLoading();
        return CheckFeedback.Ignore;
    }

    CheckFeedback SectionManagerOnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._01_5_WaitUntilReadyToDeactivate && !SectionSceneChangeController.IsNavigationSection(status.NextSection))
            UnloadResources();
        return CheckFeedback.Ignore;
    }

    void StartLoading()
    {
        Hub.Coroutine.StopCoroutine(_loading);
        _loading = Hub.Coroutine.StartCoroutine(LoadResources());
    }

    void Unload()
    {
        Hub.Coroutine.StopCoroutine(_loading);
        _loading = null;
        foreach (var look in _settings)
            look.Unload();
    }
}
