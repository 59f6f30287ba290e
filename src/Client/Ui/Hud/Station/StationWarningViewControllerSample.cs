namespace Vantro.Orvex.HUD;

public sealed class StationWarningViewControllerSample : ScreenSample
{
    public override object Make() => new Notification.Types.IncomingFleetParams
    {
        TargetType = NotificationIncomingAttackTargetType.Station, QuickScanResult = new QuickScanFleetData { TargetId = LocalPlayer.Profile!.UserId }
    };
}
