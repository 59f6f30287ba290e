/*
 * Keeps a capped list of enabled effects in step with a shared set of controllers. Initialize
 * replays what the set already holds, after which the set's events drive every change. An addition
 * may push out a less important effect, a removal may bring back a hidden one, and a reset
 * switches off all that are shown.
 */
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Shows only so many effects of the user interface at once: the more important ones, and of equals those that came first.</summary>
public class UiVfxVisibilitySystem : RuntimeSystem
{
    [Stored] UIVfxControllerRuntimeSet _UIVFXControllerSet = null!;
    [Stored] int _maxNumberUIVFXVisible = 8;

    /// <summary>Oldest first.</summary>
    readonly List<UIVfxController> _currentVisibleUIVFX = new();

    public override void Initialize()
    {
        _currentVisibleUIVFX.Clear();
        Hear(ref _UIVFXControllerSet.OnItemAddedToSet, OnItemAddedToSet);
        Hear(ref _UIVFXControllerSet.OnItemRemovedFromSet, OnItemRemovedFromSet);
        Hear(ref _UIVFXControllerSet.OnResetSet, OnResetSet);
        // Controllers that joined before the handlers were attached raise no event here, so they
        // take the same path by hand.
        foreach (var controller in _UIVFXControllerSet.Items)
            OnItemAddedToSet(controller);
    }

    public void OnItemAddedToSet(UIVfxController controller)
    {
        if (_currentVisibleUIVFX.Count >= _maxNumberUIVFXVisible)
        {
            // Only a strictly lower priority gives way. If all 8 shown have priority 2, a new 2 is
            // switched off, while a new 3 replaces the oldest.
            var weaker = _currentVisibleUIVFX.Find(shown => shown.Priority < controller.Priority);
            if (weaker == null)
            {
                controller.DisableVfx();
                return;
            }

            RemoveFromVisible(weaker!);
        }

        AddToVisible(controller);
    }

    public void OnItemRemovedFromSet(UIVfxController controller)
    {
        // Losing a hidden controller frees no place. With fewer items than places there is nobody
        // waiting to fill it.
        if (!RemoveFromVisible(controller) || _UIVFXControllerSet.Items.Count < _maxNumberUIVFXVisible)
            return;

        UIVfxController? best = null;
        for (var i = _UIVFXControllerSet.Items.Count - 1; i >= 0; i--)
        {
            var hidden = _UIVFXControllerSet.Items[i];
            if (!_currentVisibleUIVFX.Contains(hidden) && (best == null || hidden.Priority > best.Priority))
                best = hidden;
        }

        if (best != null)
            AddToVisible(best!);
    }

    public void OnResetSet()
    {
        foreach (var controller in _currentVisibleUIVFX)
        {
            if (controller != null)
                controller.DisableVfx();
        }

        _currentVisibleUIVFX.Clear();
    }

    void AddToVisible(UIVfxController controller)
    {
        _currentVisibleUIVFX.Add(controller);
        controller.EnableVfx();
    }

    /// <summary>
    /// False means the controller was not shown, and it is then left untouched.
    /// </summary>
    bool RemoveFromVisible(UIVfxController controller)
    {
        if (!_currentVisibleUIVFX.Remove(controller))
            return false;

        controller.DisableVfx();
        return true;
    }
}
