using System;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Sections;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Drevaner;

/// <summary>One patron at a time, on the officers' stage. It is opened for him, or for a list to page through.</summary>
public class DrevanerShowcaseSectionDirector : SectionDirectorLoadAndShow
{
    const string Storyboard = "commander";

    [Stored] CinematicComponent _cinematicComponent = new();

    DrevanerInventorySectionContext? _inventorySectionContext;

    /// <summary>All patrons, with this one selected, or the first.</summary>
    public static DrevanerInventorySectionContext CreateShowcaseSectionContext(Officer? selectedOfficer)
    {
        var context = DrevanerManager.Instance.GetShowcaseSectionContext([.. Hub.InventoryManager.GetInventory(InventoryId.Commanders)?.Items ?? []], 0);
        if (selectedOfficer != null)
            context.CurrentIndex = Math.Max(0, context.InventoryItemList.FindIndex(item => item.Officer?.Id == selectedOfficer.Id));
        return context;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        _cinematicComponent.Initialize(this, static (_, _) => { });
    }

    public override void ResetState()
    {
        base.ResetState();
        _inventorySectionContext?.MarkInventoryAsExpired();
    }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = storage.LastTriggerArgs switch
        {
            Officer officer => CreateShowcaseSectionContext(officer),
            DrevanerInventorySectionContext given => given,
            _ => storage.GetState(MySectionId) as DrevanerInventorySectionContext ?? CreateShowcaseSectionContext(null)
        };
        storage.SetState(MySectionId, _inventorySectionContext = context);
        if (context.RequiresUpdate(DateTimeUtils.UtcNow))
        {
            var selected = context.CurrentInventoryItem;
            DrevanerManager.UpdateSectionContext(context);
            context.CurrentInventoryItem = selected;
        }

        return context;
    }

    /// <summary>Without a stage he can still be read about.</summary>
    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterPrepareActivate(status, storage, ref answer))
            return false;

        var stage = CheckFeedback.Ignore;
        _cinematicComponent.SetStoryboard(Storyboard, Storyboard, _context);
        _cinematicComponent.OnSectionEnterPrepareActivate(status, storage, ref stage);
        return true;
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer) && _cinematicComponent.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionEnterActivate(status, storage, ref answer) && _cinematicComponent.OnSectionEnterActivate(status, storage, ref answer);

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionExitSleep(status, storage, ref answer) && _cinematicComponent.OnSectionExitSleep(status, storage, ref answer);

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionExitDrop(status, storage, ref answer) && _cinematicComponent.OnSectionExitDrop(status, storage, ref answer);
}
