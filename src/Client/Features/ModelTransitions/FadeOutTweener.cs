/*
 * Covers the model's renderers with copies whose materials have the cloaking keyword on, and fades
 * these instead of the model itself. Take builds the covers hidden, Tween shows them and sets
 * their fade, the Finished state hides them, and Reset destroys them. Each cover gets new
 * materials, so the keyword and the values don't reach the ones it was copied from.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Effects;

/// <summary>Lays a cloak over the model, which comes or goes.</summary>
public class FadeOutTweener : MaterialTweener
{
    const string Keyword = "SHIP_CLOAKING";

    static readonly int Fade = NameHash.Of("_Fade");
    static readonly int NoiseVelocity = NameHash.Of("_NoiseVelocity");

    // Values of the cloak itself, which is drawn whole.
    static readonly int OneMinusEmissive = NameHash.Of("_OneMinusEmissive");
    static readonly int FadeTransition = NameHash.Of("_FadeTransition");
    static readonly int Gleam = NameHash.Of("_Gleam");

    [Stored] public float _fadeInitialValue;
    [Stored] public float _fadeFinalValue;

    /// <summary>The light along its edges.</summary>
    [Stored] Color _gleam = new(0.25f, 0.62f, 1);

    /// <summary>Copies of what is covered. They go with it.</summary>
    readonly List<DetailRenderer> _covers = new();

    public override void OnMaterialAdded(Material material)
    {
    }

    public override void Tween(float progress)
    {
        // The two stored values set the direction: from 1 to 0 a curve value of 0.25 gives 0.75,
        // and from 0 to 1 it gives 0.25.
        var fade = float.Lerp(_fadeInitialValue, _fadeFinalValue, AnimationCurve.At(progress));
        foreach (var cover in _covers)
        {
            if (cover == null)
                continue;
            cover.Enabled = true;
            cover.Values.SetFloat(Fade, fade);
            cover.Values.SetFloat(FadeTransition, fade);
            cover.Values.SetFloat(NoiseVelocity, 0);
        }
    }

    public override void OnTransitionStateChange(TransitionState newState)
    {
        // Only hides them; they exist until Reset, and a further Tween shows them again.
        if (newState == TransitionState.Finished)
            _covers.ForEach(static cover => cover.Enabled = false);
    }

    public override void Reset()
    {
        foreach (var cover in _covers)
            if (cover != null)
                Destroy(cover.SceneObject);
        _covers.Clear();
    }

    protected override void Take(RendererCollection rendererCollection)
    {
        // A new collection replaces the covers of the last one, which would otherwise stay in the
        // scene.
        Reset();
        foreach (var renderer in rendererCollection.Renderers)
        {
            var copy = ModelCover.Lay(renderer, Array.ConvertAll(renderer.SharedMaterials, original =>
            {
                // An empty slot stays empty, so the other materials keep their places in the
                // array.
                if (original == null)
                    return null;
                var material = new Material(original);
                material.SetKeyword(Keyword, true);
                material.Values.SetFloat(OneMinusEmissive, 1);
                material.Values.SetColor(Gleam, _gleam);
                return material;
            }));
            if (copy == null)
                continue;

            // Stays hidden until the first Tween has a fade to give it.
            copy.Enabled = false;
            _covers.Add(copy);
        }
    }
}
