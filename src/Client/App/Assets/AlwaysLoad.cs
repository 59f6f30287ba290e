using System.Collections;

namespace Vantro.Client.AssetBundles;

/// <summary>Has what every session needs ready before the first section of the game is entered, and keeps it.</summary>
public class AlwaysLoad : MonoSingleton<AlwaysLoad>
{
    /// <summary>Seconds of a frame that loading may take.</summary>
    const double LongestPiece = 0.02;

    [Stored] AssetBundleResource[] _resources = [];

    /// <summary>Objects that outlive the scenes, from the bundles and from the package.</summary>
    [Stored] AssetBundleResource _bundledSystems = new();
    [Stored(Optional = true)] SceneObject? _includedSystems;

    /// <summary>What the game draws with, a <see cref="ShaderVariants"/>.</summary>
    [Stored] AssetBundleResource _shaderVariants = new();

    SceneObject? _bundledSystemsInstance;
    SceneObject? _includedSystemsInstance;
    Routine? _loading;
    bool _isLoaded;

    protected override void Initialize() => SectionManager.Leaving += HandleLeaveSection;

    CheckFeedback HandleLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase != SectionLeavePhases._01_5_WaitUntilReadyToDeactivate || !Sections.Utils.IsLeavingGameSessionStartSection(status))
            return CheckFeedback.Ignore;

        _loading ??= StartRoutine(Load());
        return _isLoaded ? CheckFeedback.Ignore : CheckFeedback.NotOk;
    }

    /// <summary>What can't be had is missing later, but keeps nobody from the game.</summary>
    IEnumerator Load()
    {
        yield return new WaitForAssetLookup();
        foreach (var resource in _resources)
            yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, false);

        if (!_bundledSystems.IsEmpty)
        {
            yield return WaitForLoadedResource.LoadAndWait(_bundledSystems, SceneObject, false);
            _bundledSystemsInstance = Keep(_bundledSystems.LoadedResource as SceneObject);
        }

        _includedSystemsInstance = Keep(_includedSystems);
        if (!_shaderVariants.IsEmpty)
        {
            yield return WaitForLoadedResource.LoadAndWait(_shaderVariants, SceneObject, false);
            yield return WarmupShaderVariants(_shaderVariants);
        }

        _isLoaded = true;
    }

    /// <summary>Works in pieces, so that the loading screen goes on moving.</summary>
    static IEnumerator WarmupShaderVariants(AssetBundleResource shaderVariantsBundleResource)
    {
        if (shaderVariantsBundleResource.LoadedResource is not ShaderVariants variants)
            yield break;

        var begin = Clock.Source.GetTimestamp();
        for (var i = 0; i < variants.Count; i++)
        {
            variants.WarmUp(i);
            if (Clock.Source.GetElapsedTime(begin).TotalSeconds < LongestPiece)
                continue;
            yield return null;
            begin = Clock.Source.GetTimestamp();
        }
    }

    static SceneObject? Keep(SceneObject? template)
    {
        if (template == null)
            return null;

        var instance = Instantiate(template);
        instance.KeepAcrossScenes();
        return instance;
    }
}
