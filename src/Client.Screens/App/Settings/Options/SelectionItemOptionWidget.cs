/*
 * Draws one row of a choice whose rows share a ChangedCallback, and is on while the getter returns
 * its index.
 */
namespace Vantro.Orvex.GameSettings;

/// <summary>One choice of several. A new choice draws them all again.</summary>
public class SelectionItemOptionWidget : SwitchOptionWidget<SelectionItemOptionContext>
{
    protected override bool IsOn => Context.GetCallback.Trigger() == Context.Index;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        // Taken off first, so that binding the same context again doesn't leave it in twice.
        Context.ChangedCallback.RemoveCallback(RefreshAppearance);
        Context.ChangedCallback.Callback = RefreshAppearance;
    }

    protected override void OnAboutToReleaseContext() => Context.ChangedCallback.RemoveCallback(RefreshAppearance);

    protected override void Switch(bool isOn)
    {
        // Switching off is ignored, since a choice ends only by picking another.
        if (!isOn || IsOn)
            return;
        // Read before SetCallback runs, so that the trigger doesn't need Context to be bound
        // still.
        var changed = Context.ChangedCallback;
        Context.SetCallback.Trigger(Context.Index);
        changed.Trigger();
    }
}
