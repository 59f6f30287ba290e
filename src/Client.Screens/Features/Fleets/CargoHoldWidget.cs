namespace Vantro.Orvex.FleetManagement;

/// <summary>How full a hold is: the part that robbers can't touch, and the part that they can.</summary>
public class CargoHoldWidget : Widget<CargoHoldData>
{
    public enum CargoState
    {
        /// <summary>Nothing has been shown yet.</summary>
        CargoEmpty = -1,
        CargoUnderProtected, CargoOverProtected, CargoFull
    }

    static readonly int Progress = NameHash.Of("Progress");
    static readonly int ProtectedCargoState = NameHash.Of("ProtectedCargoState");

    [Stored] ProgressBarWidget _protectedCargo;
    [Stored] ProgressBarWidget _unprotectedCargo;
    [Stored(Optional = true)] ProgressBarWidget? _oversizedCargo;
    [Stored] Animator _animator;

    protected override void OnDidBindContext()
    {
        _protectedCargo.BindDataContext(DataProvider, m_context.ProtectedCargoProgress);
        _unprotectedCargo.BindDataContext(DataProvider, m_context.UnprotectedCargoProgress);
        if (_oversizedCargo != null)
            _oversizedCargo.BindDataContext(DataProvider, m_context.OversizedCargoProgress);
    }

    protected override void OnAboutToReleaseContext()
    {
        _protectedCargo.Drop();
        _unprotectedCargo.Drop();
        _oversizedCargo.Drop();
        _animator.SetIntegerSafe(ProtectedCargoState, (int)CargoState.CargoEmpty);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (_animator.ContainsParameter(Progress))
            _animator.SetFloatWrapper(Progress, m_context.ProtectedCargoPercentage);
        _protectedCargo.RefreshAppearance();
        _unprotectedCargo.RefreshAppearance();
        if (_oversizedCargo != null)
            _oversizedCargo.RefreshAppearance();
        _animator.SetIntegerSafe(ProtectedCargoState, (int)StateOf(m_context));
    }

    static CargoState StateOf(CargoHoldData hold) =>
        hold.ProtectedCargoPercentage <= 0 || hold.CurrentCargo.CurrentValue <= 0 || hold.ProtectedCargoProgress.NormalizedValue < 1 ? CargoState.CargoUnderProtected
        : hold.UnprotectedCargoProgress.NormalizedValue >= 1 ? CargoState.CargoFull
        : CargoState.CargoOverProtected;
}
