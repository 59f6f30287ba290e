using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Utils;

/// <summary>Lights the materials of an actor by the rigs that are made for their kind, as they arrive; a model in one piece has them from the start.</summary>
public class ActorCharacter : Behaviour
{
    const string RigTag = "ActorLighting";

    // Names of rigs that take the place of the usual ones for this actor.
    [Stored] string _BodyDiffuseOverride = "";
    [Stored] string _BodySpecOverride = "";
    [Stored] string _EyeDiffuseOverride = "";
    [Stored] string _EyeSpecOverride = "";
    [Stored] string _SkinDiffuseOverride = "";
    [Stored] string _SkinSpecOverride = "";
    [Stored] string _HairDiffuseOverride = "";
    [Stored] string _HairSpecOverride = "";

    readonly List<Material> _materials = new(4);
    List<ActorShading> _actorLightingInfo = new();
    AssetLODStreaming? _streamer;

    /// <summary>Finds them by a part of the material's name: the usual rigs, and those that replace them.</summary>
    (string Kind, string Diffuse, string DiffuseOverride, string Spec, string SpecOverride)[] Kinds =>
    [
        ("skin", "skin_diffuse", _SkinDiffuseOverride, "skin_spec", _SkinSpecOverride),
        ("hair", "hair_diffuse", _HairDiffuseOverride, "hair_spec", _HairSpecOverride),
        ("eye", "body_diffuse", _EyeDiffuseOverride, "", _EyeSpecOverride),
        ("body", "body_diffuse", _BodyDiffuseOverride, "body_spec", _BodySpecOverride)
    ];

    /// <param name="force">Looks for the rigs of the scene anew.</param>
    public void ConnectMaterials(bool force)
    {
        FindLightingRigs(force);
        ForAllRigs(static (rig, material) => rig.AddMaterial(material));
    }

    /// <summary>Rigs that have lit it until now let it go.</summary>
    public void SetLightingRigs(List<ActorShading> rigs)
    {
        ForAllRigs(static (rig, material) => rig.RemoveMaterial(material));
        _actorLightingInfo = rigs;
    }

    public void FindLightingRigs(bool force)
    {
        if (force)
            _actorLightingInfo = new List<ActorShading>();
        if (_actorLightingInfo.Count == 0)
            _actorLightingInfo.AddRange(Scenes.FindAll<ActorShading>().Where(static rig => rig.SceneObject.Tag == RigTag));
    }

    protected override void OnCreated()
    {
        _streamer = GetComponent<AssetLODStreaming>();
        if (_streamer != null)
            _streamer.OnMaterialLoadedCallback += OnMaterialLoaded;
        FindLightingRigs(false);
        if (_streamer != null)
            return;

        _materials.AddRange(SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true).SelectMany(static renderer => renderer.SharedMaterials).OfType<Material>().Distinct());
        ConnectMaterials(false);
    }

    protected override void OnDestroyed()
    {
        ForAllRigs(static (rig, material) => rig.RemoveMaterial(material));
        _materials.Clear();
    }

    void OnMaterialLoaded(Renderer renderer, Material material)
    {
        if (renderer.Transform.Parent != null)
            renderer.SceneObject.Layer = renderer.Transform.Parent.SceneObject.Layer;
        _materials.Add(material);
        ConnectMaterials(false);
    }

    void ForAllRigs(Action<ActorShading, Material> action)
    {
        foreach (var material in _materials.Where(static material => material != null))
            foreach (var kind in Kinds.Where(kind => material.Name.Contains(kind.Kind, StringComparison.Ordinal)))
                foreach (var rig in FindRigs(kind.DiffuseOverride, kind.Diffuse).Concat(FindRigs(kind.SpecOverride, kind.Spec)).ToArray())
                    action(rig, material);
    }

    IEnumerable<ActorShading> FindRigs(string name, string usualName)
    {
        var rigs = Named(name);
        return rigs.Any() ? rigs : Named(usualName);

        IEnumerable<ActorShading> Named(string wanted) => _actorLightingInfo.Where(rig => wanted != "" && rig != null && rig.Name == wanted);
    }
}
