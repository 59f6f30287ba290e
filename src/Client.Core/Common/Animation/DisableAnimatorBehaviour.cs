using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>
/// Switches an animator off once its state has lasted a while. Of several layers that carry one each, the last to grow
/// idle does it.
/// </summary>
public class DisableAnimatorBehaviour : AnimatorStateListener
{
    const string IdleCountParamName = "IdleCount";

    static readonly int IdleCountParamId = NameHash.Of(IdleCountParamName);

    [Stored] float sleepTimeout = 3;
    [Stored] bool _multiLayerSupport;

    // False while this layer waits, idle, for the others.
    bool _isRunning;
    float _countDown;
    List<DisableAnimatorBehaviour> _siblings = [];

    public void Reset() => _countDown = 0;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        _isRunning = true;
        _countDown = 0;
        if (_siblings.Count == 0)
            _siblings = animator.GetListeners<DisableAnimatorBehaviour>();
    }

    protected override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer)
    {
        _countDown += Clock.Delta;
        if (_countDown < sleepTimeout)
            return;

        if (_multiLayerSupport)
            MoveLayerToIdleAndTryDisableAnimator(animator, layer);
        else
            TryDisableAnimator(animator);
    }

    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer)
    {
        _countDown = 0;
        if (_isRunning)
            return;

        _isRunning = true;
        CountIdle(animator, -1);
    }

    void TryDisableAnimator(Animator animator)
    {
        if (Enumerable.Range(0, animator.LayerCount).Any(animator.IsInTransition))
            return;

        animator.Enabled = false;
        _isRunning = true;
        foreach (var sibling in _siblings)
            sibling.Reset();
    }

    void MoveLayerToIdleAndTryDisableAnimator(Animator animator, int layerIndex)
    {
        if (!_isRunning || animator.IsInTransition(layerIndex))
            return;

        _isRunning = false;
        CountIdle(animator, 1);
        if (animator.GetInteger(IdleCountParamId) < animator.LayerCount)
            return;

        animator.Enabled = false;
        _isRunning = true;
        _countDown = 0;
        CountIdle(animator, -1);
    }

    static void CountIdle(Animator animator, int change) =>
        animator.SetInteger(IdleCountParamId, Math.Max(0, animator.GetInteger(IdleCountParamId) + change));
}
