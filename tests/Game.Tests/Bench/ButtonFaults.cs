/*
 * Looks through the buttons on the screen for two faults: one that is on but has no listener, and
 * one that is off without a visible reason. Find describes them and ExpectNone throws if there are
 * some. FindGrey gives only names, and also lists buttons that are busy, which Find accepts.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Minigames;
using Vantro.Orvex.Shop;

namespace Orvex.Game.Tests.Bench;

/// <summary>Buttons on the screen that nobody listens to, and those that are off without saying why.</summary>
internal static class ButtonFaults
{
    /// <summary>
    /// Read by reflection under this exact name; if the field were renamed, this would be null and
    /// HasListener would fail.
    /// </summary>
    private static readonly FieldInfo Listeners = typeof(EngineEvent).GetField("listeners", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>
    /// A button without fault becomes null, and OfType drops it.
    /// </summary>
    public static List<string> Find() => Scenes.FindAll<Button>()
        .Where(IsSeen)
        .Select(static button => button.Interactable ? IsHeard(button) ? null : $"{Name(button)} does nothing"
            : IsBusy(button) || IsChosen(button) || SaysWhy(button) ? null : $"{Name(button)} is off and doesn't say why")
        .OfType<string>().ToList();

    /// <summary>Those that are off without a reason, or wait for an answer.</summary>
    public static List<string> FindGrey() => Scenes.FindAll<Button>()
        .Where(static button => !button.Interactable && IsSeen(button) && (IsBusy(button) || !IsChosen(button) && !SaysWhy(button)))
        .Select(Name).ToList();

    /// <summary>
    /// Puts the caller's own faults first and reports all of them in one exception, a line each.
    /// </summary>
    public static void ExpectNone(IEnumerable<string>? more = null)
    {
        var faults = string.Join('\n', (more ?? []).Concat(Find()));
        if (faults != "")
        {
            throw new InvalidOperationException(faults);
        }
    }

    /// <summary>
    /// An enabled group with an alpha of exactly 0, on the button or anywhere above it, hides it.
    /// </summary>
    private static bool IsSeen(Button button) => button.IsActiveAndEnabled && Canvas.Above(button.Transform) != null
        && Above(button.Transform).All(static at => at.SceneObject.GetComponent<CanvasGroup>() is not { Enabled: true, Alpha: 0 });

    private static bool IsHeard(Button button)
    {
        // The relay itself listens to the button, which proves nothing, so it is passed over and
        // its own onClick must have a listener. Another click handler on the same object will do
        // as well.
        var relay = button.GetComponent<SemaphoreButtonListener>();
        return HasListener(button.Clicked, relay) || relay != null && HasListener(relay.onClick, null)
            || button.GetComponents<IPointerClickHandler>().Any(handler => handler is not Button and not OffReason);
    }

    /// <summary>
    /// Without a relay any listener counts; a field that is still null counts as none.
    /// </summary>
    private static bool HasListener(EngineEvent clicked, object? relay) => clicked.Calls.Count > 0
        || ((Delegate?)Listeners.GetValue(clicked))?.GetInvocationList().Any(listener => relay is null || !ReferenceEquals(listener.Target, relay)) == true;

    /// <summary>
    /// Asked only of buttons that are off: the relay would allow clicks, yet the button doesn't
    /// take them.
    /// </summary>
    private static bool IsBusy(Button button) => button.GetComponent<SemaphoreButtonListener>() is { Interactable: true };

    private static bool IsChosen(Button button) => button.GetComponent<DropdownElementWidget>() != null || button.GetComponentInParent<BundleGroupConfigWidget>() is { Selected: true };

    /// <summary>A tooltip does, and a locked stage by itself.</summary>
    private static bool SaysWhy(Button button) => button.GetComponentInParent<MinigameStageWidget>() != null ||
        button.GetComponent<TooltipTrigger>() is { IsActiveAndEnabled: true, IsInteractable: true } reason && (reason.Header != null || reason.Description != null);

    private static string Name(Component c) => string.Join('/', Above(c.Transform).Reverse().Select(static t => t.SceneObject.Name));

    private static IEnumerable<Transform> Above(Transform? at)
    {
        // Starts with the transform itself, so Name ends in the button's own name.
        for (; at is not null; at = at.Parent)
        {
            yield return at;
        }
    }
}
