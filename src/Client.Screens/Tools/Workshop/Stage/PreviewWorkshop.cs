using System;

namespace Vantro.Client.Tools;

/// <summary>The strength of a ship, and what a new part would make of it.</summary>
public sealed class PreviewWorkshop : Behaviour, IDataContextProvider
{
    [Stored] PreviewProgressBarWidget bar;

    readonly Strength strength = new() { MaxValue = 2000, CurrentValue = 800 };
    float part;

    protected override void OnStarted()
    {
        bar.BindDataContext(this, strength);
        bar.RefreshAppearance();
    }

    protected override void OnUpdate() => strength.Tick();

    public void Try(float more)
    {
        part = more;
        strength.Preview(new ProgressData(strength) { CurrentValue = strength.CurrentValue + part });
    }

    public void Build()
    {
        strength.CurrentValue = Math.Min(strength.CurrentValue + part, strength.MaxValue);
        part = 0;
    }

    public void Remove() => strength.CurrentValue = 200;

    sealed class Strength : LerpableProgressData, IPreviewableProgress
    {
        public event Action<IProgressData, IProgressData>? ShowPreview;

        public void Preview(ProgressData next) => ShowPreview?.Raise(this, next);
    }
}
