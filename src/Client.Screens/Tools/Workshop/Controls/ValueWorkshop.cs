namespace Vantro.Client.Tools;

/// <summary>One amount of ore in every control that shows or sets an amount.</summary>
public sealed class ValueWorkshop : Behaviour, IDataContextProvider
{
    const float Cargo = 20_000;

    [Stored] SimpleProgressBarWidget bar;
    [Stored] CapacityWidget capacity;
    [Stored] LegacyProgressBar pips;
    [Stored] SliderWidget slider;
    [Stored] float amount = 12_480;

    LerpableProgressData Ore => field ??= new LerpableProgressData(amount, Cargo);

    protected override void OnStarted()
    {
        foreach (var widget in new Widget[] { bar, capacity, pips, slider })
        {
            widget.BindDataContext(this, Ore);
            widget.RefreshAppearance();
        }
    }

    /// <summary>The model tells its listeners once a frame.</summary>
    protected override void OnUpdate() => Ore.Tick();

    public void Add(float more) => Ore.CurrentValue = System.Math.Clamp(Ore.CurrentValue + more, 0, Cargo);
}
