using System.Linq;

namespace Vantro.Client.UI;

/// <summary>The button of a tooltip that has one, or several where there is a choice. Each closes the tooltip.</summary>
public class TooltipActionViewController : ViewController<ITooltipContext>
{
    [Stored] ActionElementWidget _action;
    [Stored] DynamicListContainer _choices;

    protected override void OnCreated()
    {
        base.OnCreated();
        _action.OnButtonClicked += (_, _) => canvasController.Hide();
    }

    protected override void OnDidBindCanvasContext()
    {
        var context = m_context as ITooltipActionContext;
        var hasAction = context is { Owner: not null, Target: not null, ActionSettings: not null };
        var choices = hasAction && context is { Owner: { } owner, Targets: { } targets, ActionSettingsList: { Count: > 1 } actions }
            ? actions.Select((action, i) => new TooltipChoice(owner, targets[i], action, canvasController.Hide)) : null;
        _choices.SceneObject.SetActive(choices != null);
        _action.SceneObject.SetActive(hasAction && choices == null);
        if (choices != null)
        {
            // What can hurt comes last.
            _choices.ClearAndGenerateContents(this, choices.OrderBy(static choice => choice.Action.DefaultButtonContext.AppearanceType == ButtonAppearanceType.Red).ToList());
            return;
        }

        if (!hasAction)
            return;

        _action.LocaleSettings = context!.ActionSettings;
        _action.ButtonContextIdentifierParameters = context.ButtonContextIdentifierParameters;
        _action.BindDataContext(context.Owner as IDataContextProvider, context.Target!);
        _action.RefreshAppearance();
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _action.ReleaseDataContext();
        _choices.ClearContents();
    }
}
