/*
 * Offers two buttons for the bound fleet and passes their clicks to the FleetsManager. The buttons
 * are connected once at creation, the fleet's state event at each binding, so that a change of
 * state refreshes which of them can be pressed.
 */
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HUD;

/// <summary>What the player can do with the chosen fleet from anywhere: go to it, and call it home.</summary>
public class FleetBarPanel : Widget<FleetPlayerData>
{
    [Stored] Button _locate;
    [Stored] Button _recall;

    protected override void OnCreated()
    {
        base.OnCreated();
        _locate.Clicked.Add(Locate);
        _recall.Clicked.Add(Recall);
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        Context.OnStateChangedEvent += RefreshAppearance;
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        // Has to reach the same fleet that was bound; otherwise one that is no longer shown would
        // go on refreshing the panel.
        Context.OnStateChangedEvent -= RefreshAppearance;
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _locate.Interactable = (Context.CurrentState & FleetState.CanLocate) != 0;
        // A fleet that is already on its way home can't be called again, even if its state still
        // has the flag.
        _recall.Interactable = (Context.CurrentState & FleetState.CanRecall) != 0 && !Context.IsRecalled;
    }

    void Locate()
    {
        // The buttons stay connected when no fleet is bound, so a click may find none.
        if (Context != null)
            FleetsManager.Instance.RequestViewFleet(Context, false);
    }

    void Recall()
    {
        if (Context != null)
            FleetsManager.Instance.RecallFleet(Context.ID, new CallbackContainer<int>(null, Hub.ErrorDialogMan.AddError, CallbackErrorHandling.HandleError));
    }
}
