using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>A hold in three parts: what robbers can't take, what they can, and what is too much for it.</summary>
public class CargoHoldData : IReactiveObservable
{
    public const int PROTECTED_CARGO = 1;
    public const int REGULAR_CARGO = 2;
    public const int PROTECTED_CARGO_SIZE = 4;
    public const int Everything = 7;

    IProgressData _protectedCargo;

    public CargoHoldData(IProgressData currentCargoStat, IProgressData protectedCargoStat) => UpdateCargoHoldData(currentCargoStat, protectedCargoStat);

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public IProgressData CurrentCargo { get; private set; }
    public ProgressData ProtectedCargoProgress { get; private set; }
    public ProgressData UnprotectedCargoProgress { get; private set; }
    public float ProtectedCargoPercentage { get; private set; }

    /// <summary>The share of the cargo that doesn't fit.</summary>
    public ProgressData OversizedCargoProgress { get; set; }

    [MemberNotNull(nameof(CurrentCargo), nameof(_protectedCargo), nameof(ProtectedCargoProgress), nameof(UnprotectedCargoProgress), nameof(OversizedCargoProgress))]
    public void UpdateCargoHoldData(IProgressData currentCargoStat, IProgressData protectedCargoStat)
    {
        UnsubscribeFromData();
        (CurrentCargo, _protectedCargo) = (currentCargoStat, protectedCargoStat);
        CurrentCargo.DirtyFlagsObservable.Subscribe(Refresh);
        _protectedCargo.DirtyFlagsObservable.Subscribe(Refresh);

        if (ProtectedCargoProgress != null && UnprotectedCargoProgress != null && OversizedCargoProgress != null)
        {
            Refresh(Everything);
            return;
        }

        ProtectedCargoProgress = new ProgressData(CurrentCargo.CurrentValue, _protectedCargo.MaxValue);
        UnprotectedCargoProgress = new ProgressData(CurrentCargo.CurrentValue, _protectedCargo.MaxValue, CurrentCargo.MaxValue);
        OversizedCargoProgress = new ProgressData(0, 1);
        UpdateOversized();
    }

    public void UnsubscribeFromData()
    {
        CurrentCargo?.DirtyFlagsObservable.Unsubscribe(Refresh);
        _protectedCargo?.DirtyFlagsObservable.Unsubscribe(Refresh);
    }

    void Refresh(int changes)
    {
        ProtectedCargoProgress.MaxValue = _protectedCargo.MaxValue;
        ProtectedCargoProgress.CurrentValue = CurrentCargo.CurrentValue;
        UnprotectedCargoProgress.MinValue = _protectedCargo.MaxValue;
        UnprotectedCargoProgress.MaxValue = CurrentCargo.MaxValue;
        UnprotectedCargoProgress.CurrentValue = CurrentCargo.CurrentValue;
        ProtectedCargoPercentage = CurrentCargo.MaxValue > 0 ? (float)(_protectedCargo.MaxValue / CurrentCargo.MaxValue) : 0;
        UpdateOversized();
        DirtyFlagsObservable.SetFlag(Everything);
        DirtyFlagsObservable.EnableImmediateMode = true;
    }

    void UpdateOversized()
    {
        var (carried, capacity) = (CurrentCargo.CurrentValue, CurrentCargo.MaxValue);
        OversizedCargoProgress.CurrentValue = carried > 0 && capacity >= 0 && carried > capacity ? 1 - capacity / carried : 0;
    }
}
