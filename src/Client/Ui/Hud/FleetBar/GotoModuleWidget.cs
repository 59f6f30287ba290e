#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.FleetBar;

/// <summary>A module that the player could build next. A click shows what it takes.</summary>
public class GotoModuleWidget : Widget<ModuleData>
{
    /// <summary>{0} is the module's id.</summary>
    [Stored] TextLocalizer _name = null!;
    [Stored] Button _button = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _button.Clicked.Add(Show);
    }

    protected override void OnDidBindContext() => _name.SetIdentifierParams(m_context.ModuleID);

    void Show()
    {
        if (m_context != null && DataProvider is IActionHandler owner)
            owner.RequestAction(m_context, ActionType.View, -1, ActionBehaviour.Default, null);
    }
}
