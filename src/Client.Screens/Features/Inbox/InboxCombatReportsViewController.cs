/*
 * Fills the shared report list with battles and adds two things to it: opening a report from its
 * row, and exporting those selected to CSV. The base class handles the list, the selection and
 * marking as read; this class supplies the headers, capacity and flag type it works with.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Inbox;

/// <summary>Battles, which can be read and exported.</summary>
public class InboxCombatReportsViewController : InboxReportsViewController
{
    [Stored] GenericButtonWidget _exportButton;

    protected override List<IBattleResultHeader>? Headers => CanvasContext?.BattleReportHeaders;
    protected override int Capacity => Reports.GetMaximumBattleReportHeaders();
    protected override NewFlagType NewFlag => NewFlagType.InboxBattleReports;
    static BattleResultsManager Reports => BattleResultsManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _exportButton.SubscribeToOnClick(OnExportButtonClicked);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Newly received battle headers fill the list again through the base class.
        Hear(ref BattleResultEvents.BattleResultHeadersReceivedEvent, BattleResultsReceivedEventHandler);
        Hear(ref _selectableList.ElementActionTriggeredEvent, ElementActionTriggeredEventHandler);
    }

    protected override void UpdateButtons()
    {
        base.UpdateButtons();
        // The base class calls this after filling the list and on each change of selection, so the
        // export button works only while something is selected.
        _exportButton.SemaphoreButtonListener.Interactable = Selected.Any();
    }

    void ElementActionTriggeredEventHandler(int index, object? selectedItem) => Reports.ShowBattleReport(selectedItem as IBattleResultHeader);

    void OnExportButtonClicked() => Reports.BatchExportBattleReportsToCSV(Selected.ToList());
}
