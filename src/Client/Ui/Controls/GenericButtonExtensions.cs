/*
 * Adds and removes click handlers on a button's SemaphoreButtonListener, and logs an error if the
 * button is null.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>How features hear of clicks.</summary>
public static class GenericButtonExtensions
{
    public static void SubscribeToOnClick(this GenericButtonWidget? genericButton, Action action)
    {
        if (genericButton == null)
            Debug.LogError("GenericButtonExtensions::Event subscription failed, supplied GenericButtonWidget is null.");
        else
            genericButton.SemaphoreButtonListener.SubscribeToEvent(action);
    }

    /// <summary>The buttons of a screen that is being destroyed may be gone first.</summary>
    public static void UnsubscribeFromOnClick(this GenericButtonWidget? genericButton, Action action)
    {
        // ReferenceEquals skips any null comparison the widget type defines, so only a reference
        // that is really null is logged. A button that merely counts as null in the next check is
        // passed over without a message.
        if (ReferenceEquals(genericButton, null))
            Debug.LogError("GenericButtonExtensions::Event unsubscription failed, supplied GenericButtonWidget is null.");
        else if (genericButton != null)
            genericButton.SemaphoreButtonListener.UnsubscribeFromEvent(action);
    }
}
