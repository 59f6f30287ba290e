namespace Vantro.Orvex.Combat;

/// <summary>Opens the report. One that is asked for from another report takes its place.</summary>
public class BattleReportLoadAndShowUI : GenericLoadAndShowUI
{
    int _entryPoint;

    public override void LoadAndShow() => LoadAndShow(0);

    public override void LoadAndShow(int entryPoint)
    {
        _entryPoint = entryPoint;
        if (!IsOpen() || !SectionID.Combat_Report.IsCurrent)
        {
            base.LoadAndShow(entryPoint);
            return;
        }

        OnHidden += ShowAgain;
        Hide();
    }

    void ShowAgain(CanvasController controller)
    {
        OnHidden -= ShowAgain;
        LoadAndShow(_entryPoint);
    }
}
