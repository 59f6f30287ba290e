/*
 * Hides each asset as the spawner reports it, then fades the whole batch in once the spawner says
 * that all are there. Renderers move from the tracked list to a fading batch, and leave that when
 * their routine ends. Disabling shows both groups fully at once.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.Effects;

/// <summary>Lets what a <see cref="SubAssetSpawner"/> adds come softly, once all of it is there.</summary>
public class VFXAlphaTransition : Behaviour
{
    /// <summary>The whole way takes one second by this.</summary>
    [Stored] float _speed = 3;

    /// <summary>
    /// Hidden renderers that still wait for their fade.
    /// </summary>
    readonly List<Renderer> _trackedRenderers = [];
    /// <summary>
    /// Batches whose routine is running; several can overlap.
    /// </summary>
    readonly List<Renderer[]> _fading = [];
    SubAssetSpawner? _subAssetSpawner;

    protected override void OnCreated() => _subAssetSpawner = GetComponent<SubAssetSpawner>();

    protected override void OnEnabled()
    {
        if (_subAssetSpawner == null)
            return;

        Hear(ref _subAssetSpawner.OnAssetSpawned, Track);
        Hear(ref _subAssetSpawner.OnAllAssetSpawned, FadeIn);
    }

    protected override void OnDisabled()
    {
        if (_subAssetSpawner == null)
            return;

        // Routines end here, and what they were at would stay half as it was.
        _fading.ForEach(static renderers => Apply(renderers, 1));
        _fading.Clear();
        Apply(_trackedRenderers, 1);
        _trackedRenderers.Clear();
    }

    void Track(SubAssetSpawner spawner, SceneObject asset)
    {
        var renderers = asset.GetComponentsInChildren<Renderer>(includeInactive: true);
        Apply(renderers, 0);
        _trackedRenderers.AddRange(renderers);
    }

    void FadeIn()
    {
        if (_trackedRenderers.Count == 0)
            return;

        // The routine needs its own copy, because the list is emptied right after and may fill
        // again while the fade runs.
        StartRoutine(Fade([.. _trackedRenderers]));
        _trackedRenderers.Clear();
    }

    IEnumerator Fade(Renderer[] renderers)
    {
        _fading.Add(renderers);
        // At speed 3 and 0.1 s a frame, progress goes 0, 0.3, 0.6, 0.9; the next step is capped at
        // 1 and ends the loop.
        for (var progress = 0f; progress < 1; progress = Math.Min(1, progress + Clock.Delta * _speed))
        {
            Apply(renderers, progress);
            yield return null;
        }

        Apply(renderers, 1);
        _fading.Remove(renderers);
    }

    static void Apply(IReadOnlyList<Renderer> renderers, float alpha)
    {
        foreach (var renderer in renderers)
        {
            if (renderer != null)
                renderer.Values.SetFloat(VFXAlpha.OneMinusAlpha, 1 - alpha);
        }
    }
}
