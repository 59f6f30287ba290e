/*
 * Replaces the specular cubemap of the lighting system when a listed section is activated. At the
 * start a routine waits for the asset lookup and then attaches the handler to the section manager.
 * The handler starts a load for each entry of the section being entered, and the load applies its
 * cubemap only if that section is still the wanted one.
 */
using System;
using System.Collections;
using Vantro.Client.AssetBundles;
using Vantro.Client.AssetLookup;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Client.Sections;
using Vantro.Engine;

namespace Vantro.Orvex.CameraUtils;

/// <summary>Gives sections their own surroundings for what mirrors them.</summary>
public class LightingSpecularOverride : Behaviour
{
    [Stored] LightingSystem _lightingSystem = null!;
    [Stored] SectionIBLTuple[] _sectionIbls = [];

    [Serializable]
    public struct SectionIBLTuple
    {
        [Stored] public SectionID SectionID;
        [Stored] public AssetBundleResource IBLResource;
    }

    public SectionManager.CheckFeedback SectionManagerOnOnEnterSection(SectionStatus status, SectionManager.SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionManager.SectionEnterPhases._03_ActivateSection)
        {
            // A section without an entry starts no load and so keeps the present cubemap.
            foreach (var tuple in _sectionIbls)
            {
                if (tuple.SectionID == status.NextSection)
                    StartRoutine(LoadIBL(tuple));
            }
        }

        // The load runs in a routine of its own, so this answer does not wait for it.
        return SectionManager.CheckFeedback.Ignore;
    }

    protected override void OnStarted() => StartRoutine(Subscribe());

    /// <summary>
    /// Removing a handler that was never added changes nothing, which covers an object destroyed
    /// during the wait.
    /// </summary>
    protected override void OnDestroyed() => Hub.SectionManager.OnEnterSection -= SectionManagerOnOnEnterSection;

    IEnumerator Subscribe()
    {
        // The handler loads resources, so it is attached only once the lookup is there.
        yield return new WaitForAssetLookup();
        Hub.SectionManager.OnEnterSection += SectionManagerOnOnEnterSection;
    }

    /// <summary>What arrives after the player has moved on is dropped.</summary>
    IEnumerator LoadIBL(SectionIBLTuple tuple)
    {
        yield return WaitForLoadedResource.LoadAndWait(tuple.IBLResource, SceneObject, false);
        var cube = tuple.IBLResource.LoadedResource as Texture;
        // The section may have changed during the load, hence the second look. A cubemap already
        // in use is skipped to spare an update of the lighting.
        if (Hub.SectionManager.Activation.NextSection != tuple.SectionID || cube == _lightingSystem.SpecularCubemap)
            yield break;

        _lightingSystem.SpecularCubemap = cube;
        _lightingSystem.UpdateLightingSettings();
    }
}
