/*
 * Moves a burning edge along the z axis of the model's meshes by writing shader values to each
 * renderer. The materials carry the keyword that turns the effect on, while place, colour and
 * width go through the renderers' own values. Tween does the writing for each progress value, with
 * Measure fitting the run of the fire to the mesh. Finishing or resetting switches the keyword off
 * on the collected materials.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>A fire runs along the model, from one end to the other, and what it leaves behind is the ship.</summary>
public class BurnInTweener : MaterialTweener
{
    const string Keyword = "SHIP_DAMAGE";
    const float Margin = 1.2f;

    static readonly int DestructionPos1 = NameHash.Of("_DestructionPos1");
    static readonly int DestructionPos2 = NameHash.Of("_DestructionPos2");
    static readonly int BlacknessStrength = NameHash.Of("_BlacknessStrength");
    static readonly int FireSize = NameHash.Of("_FireSize");
    static readonly int DamageFireColor = NameHash.Of("_DamageFireColor");
    static readonly int NoiseMulti = NameHash.Of("_NoiseMulti");
    static readonly int NoiseDetail = NameHash.Of("_NoiseDetail");

    [Stored] public bool Reverse;

    /// <summary>Wide enough for an edge that is nearly straight.</summary>
    [Stored] float _sphereSize = 512;

    /// <summary>The fire's width, beside half of the model's length.</summary>
    [Stored] float _burnSize = 0.5f;
    [Stored] Color _damageColorValue = Color.FromBytes(72, 142, 252);

    readonly List<Renderer> _renderers = new(2);
    readonly List<Material> _materials = new(2);
    TransitionState _state;
    float _start;
    float _end;
    float _fireSizeValue;

    public override void OnMaterialAdded(Material material)
    {
        if (material == null)
            return;
        // A material that arrives after the end gets the keyword off, so a late load doesn't set a
        // finished ship burning.
        material.SetKeyword(Keyword, _state != TransitionState.Finished);
        _materials.Add(material);
    }

    public override void Tween(float progress)
    {
        var place = float.Lerp(_start, _end, AnimationCurve.At(progress));
        foreach (var renderer in _renderers)
        {
            if (renderer == null)
                continue;
            Measure(renderer);
            var values = renderer.Values;
            values.SetVector(DestructionPos1, new Vector4(0, 0, place, _sphereSize));
            values.SetVector(DestructionPos2, new Vector4(9000, 0, 0, 0));
            values.SetFloat(BlacknessStrength, 59.4f);
            values.SetFloat(FireSize, _fireSizeValue);
            values.SetColor(DamageFireColor, _damageColorValue);
            values.SetFloat(NoiseMulti, 36.2f);
            values.SetFloat(NoiseDetail, 0.0068f);
        }
    }

    public override void OnTransitionStateChange(TransitionState newState)
    {
        _state = newState;
        if (newState == TransitionState.Finished)
            SwitchOff();
    }

    public override void Reset()
    {
        // The keyword has to go first, as clearing the list loses the materials that it was set
        // on.
        SwitchOff();
        _materials.Clear();
        _renderers.Clear();
    }

    protected override void Take(RendererCollection rendererCollection)
    {
        // The first collection that holds any renderers stays until Reset; later ones are passed
        // over.
        if (_renderers.Count == 0)
            _renderers.AddRange(rendererCollection.Renderers);
    }

    /// <summary>Measures it in its own space, as that is where the fire runs. A hull has no size before a worker has built it.</summary>
    void Measure(Renderer renderer)
    {
        var length = renderer is DetailRenderer { Meshes: [var mesh, ..] } ? mesh.Bounds.Size.Z
            : renderer is MeshRenderer { Mesh: { } own } ? own.Bounds.Size.Z : 0;
        // Without a size the earlier start, end and width stay as they are.
        if (length <= 0)
            return;

        // A mesh 100 long gives a half of 60, which is 10 beyond each end if it is centred, and a
        // width of 30 at a burn size of 0.5. With a sphere size of 512 the place goes from -452 to
        // -572, so the edge at place plus 512 runs from 60 to -60. Reverse swaps the two.
        var half = length / 2 * Margin;
        _fireSizeValue = half * _burnSize;
        (_start, _end) = Reverse ? (-half - _sphereSize, half - _sphereSize) : (half - _sphereSize, -half - _sphereSize);
    }

    void SwitchOff()
    {
        foreach (var material in _materials)
            if (material != null)
                material.SetKeyword(Keyword, false);
    }
}
