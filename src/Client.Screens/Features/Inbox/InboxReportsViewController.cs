/*
 * Holds what both inbox tabs share: a list of reports to select from, its capacity, a note for
 * when it is empty, and marking as read. Subclasses supply the headers, capacity and flag type,
 * and pass their own received events to BattleResultsReceivedEventHandler, which fills the list
 * again. Each change of selection leads to UpdateButtons, which subclasses extend.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Inbox;

/// <summary>A tab of the inbox: reports of one kind, of which the player can pick any number.</summary>
public abstract class InboxReportsViewController : ViewController<InboxContext>
{
    [Stored] protected MultiSelectableList _selectableList;
    [Stored] InboxCapacityWidget _capacityWidget;
    [Stored] SceneObject _noMessageInfo;
    [Stored] GenericButtonWidget _markAsReadButton;

    /// <summary>What can be done with reports, while there are any.</summary>
    [Stored] SceneObject _orders;

    protected abstract List<IBattleResultHeader>? Headers { get; }
    protected abstract int Capacity { get; }
    protected abstract NewFlagType NewFlag { get; }

    /// <summary>
    /// Evaluated anew on each use, so it follows the list's current selection.
    /// </summary>
    protected IEnumerable<IBattleResultHeader> Selected => _selectableList.SelectedObjects.OfType<IBattleResultHeader>();

    protected override void OnCreated()
    {
        base.OnCreated();
        _markAsReadButton.SubscribeToOnClick(MarkAsReadClicked);
    }

    protected override void OnEnabled()
    {
        Hear(ref _selectableList.SelectedElementChangedEvent, SelectedElementChangedEventHandler);
        Populate();
    }

    protected override void OnDisabled() => _capacityWidget.ReleaseDataContext();

    protected override void AboutToShow()
    {
        // A tab that is switched off is skipped here and filled by OnEnabled once it is switched
        // on.
        if (IsActiveAndEnabled)
            Populate();
    }

    protected override void OnUpdate()
    {
        foreach (var header in Headers ?? [])
        {
            // The times are moved on here for all headers, and the event is raised only when Tick
            // says that something has changed.
            if (header.BattleTimeContext.Tick(Clock.Delta))
                header.BattleTimeContext.DirtyFlagsObservable.TriggerReactiveEvent();
        }
    }

    protected virtual void UpdateButtons() => _markAsReadButton.SemaphoreButtonListener.Interactable = Selected.Any(static header => header.IsNew);

    protected void BattleResultsReceivedEventHandler(IBattleResultHeader header) => Populate();

    void Populate()
    {
        // Without a context there are no headers, and the view stays as it is.
        if (Headers is not { } headers)
            return;

        _selectableList.ClearAndGenerateContents(this, headers);
        _noMessageInfo.SetActive(headers.Count == 0);
        _orders.SetActive(headers.Count > 0);
        _capacityWidget.BindDataContext(null, new CapacityContext { Contents = headers, Capacity = Capacity });
        _capacityWidget.RefreshAppearance();
        // Filling the list can change what is selected, so the buttons are checked again.
        UpdateButtons();
    }

    void SelectedElementChangedEventHandler(int index, object? item) => UpdateButtons();

    void MarkAsReadClicked()
    {
        // The loop runs over a copy, so marking a report can't disturb it by changing the
        // selection.
        foreach (var header in Selected.ToList())
            NewFlag.SetSeen(header.ID);
        _selectableList.ResetSelection();
    }
}
