using System;

namespace Vantro.Orvex.Slots;

/// <summary>One more place for a kind of job: how many the player has, and where the next one comes from.</summary>
public class UnlockSlotViewController : OriginViewController<UnlockSlotPopupContext>
{
    const long StarbaseBuilderToken = 1292907306;
    const long ResearchWorkerToken = 2335668132;

    [Stored] TextLocalizer _nameTextLocalizer;
    [Stored] TextLocalizer _amountTextLocalizer;
    [Stored] TextLocalizer _howToGetMoreTextLocalizer;
    [Stored] ImageSelector _imageSelector;

    protected override Action? OnPopupHidden => CanvasContext?.OnPopupHidden;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        var spec = CanvasContext.SlotSpec;
        var job = (JobType?)spec.WorkerSlotSpecParams?.JobType;
        _nameTextLocalizer.SetIdentifierParams(spec.WorkerSlotSpecParams?.JobType ?? 0);
        _amountTextLocalizer.SetTextParameters(CanvasContext.AmountOwned, spec.MaxSlots);
        _howToGetMoreTextLocalizer.SetIdentifierParams((int)spec.SlotType);
        _imageSelector.SetIdentifierParams(spec.IdRefs?.ArtId ?? 0);
        FindSource(spec.IdRefs?.LocaId ?? -1, job switch
        {
            JobType.StarbaseConstruction => StarbaseBuilderToken,
            JobType.Research => ResearchWorkerToken,
            _ => null
        }, null);
    }
}
