/*
 * Fills a list with an entry for each target of the context, and can hide itself once a request
 * has begun. Before it shows, it copies the targets and has the list generate its entries, while
 * GiveSettings gives each entry the texts that stand at its index. Requests run through the base
 * class, which reports their result to OnRequestActionInternal here.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>A popup with a button for each thing that something can be done with.</summary>
public class DynamicActionViewController : ActionViewController<IActionContext>
{
    [Stored] BaseListContainer _buttons;

    /// <summary>The popup goes when a request was made.</summary>
    [Stored] bool _autohideCanvas;

    readonly List<IActionData> _actionTargets = [];

    protected override void AboutToShow()
    {
        if (CanvasContext?.Targets is { } targets)
        {
            if (_singleAction != null)
                _singleAction.LocaleSettings = CanvasContext.ActionSettings;
            _actionTargets.Clear();
            _actionTargets.AddRange(targets);
            _buttons.SceneObject.SetActive(_actionTargets.Count > 0);
            // Has to come before the entries are generated, or they would be bound without their
            // settings.
            Hear(ref _buttons.OnAboutToBindAction, GiveSettings);
            _buttons.ClearAndGenerateContents(this, _actionTargets);
        }
    }

    protected override void AboutToHide() => _buttons.ClearContents();

    protected override IActionData? GetTarget() => CanvasContext?.Target;

    protected override bool OnRequestActionInternal(bool result)
    {
        // A refused request leaves the popup open.
        if (result && _autohideCanvas)
            canvasController.Hide();
        return result;
    }

    void GiveSettings(IDataContextReceiver receiver, int index)
    {
        // The receiver may be the action element itself or only carry one as a component.
        var element = receiver as ActionElementWidget;
        if (element == null)
            element = receiver.GetComponent<ActionElementWidget>();
        // Settings are matched by position: with two settings and three targets, the entry at
        // index 2 gets none from here.
        if (element == null || CanvasContext.ActionSettingsList is not { } settings || index < 0 || index >= settings.Count)
            return;

        element.LocaleSettings = settings[index];
        element.ButtonContextIdentifierParameters = CanvasContext.ButtonContextIdentifierParameters;
    }
}
