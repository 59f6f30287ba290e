using System;

namespace Vantro.Orvex.PushNotifications;

/// <summary>The station's shield is about to go down.</summary>
public class PeaceShieldNotificationCreator : NotificationCreator
{
    [Stored] int _notifySecondsBeforeExpiry = 1800;
    [Stored] LocaleTextContext _peaceShieldExpiryNotification = new();

    string _activePeaceShieldId = "";

    protected override int Category => 16;

    protected override void Listen()
    {
        StarbaseEvents.StarbaseShieldActivatedEvent += OnShieldActivated;
        StarbaseEvents.StarbaseShieldChanged += OnShieldActivated;
        StarbaseEvents.StarbaseShieldDisabledEvent += OnShieldDisabled;
    }

    void OnShieldActivated(StarbaseShieldData shield)
    {
        OnShieldDisabled();
        if (shield is not { IsShieldActive: true })
            return;

        var warning = TimeSpan.FromSeconds(_notifySecondsBeforeExpiry);
        _activePeaceShieldId = Text(shield.ShieldResourceID);
        Queue(_activePeaceShieldId, new LocaleTextContext(_peaceShieldExpiryNotification) { TextParameters = [LocaleUtilities.LocalizeNumber((int)warning.TotalMinutes)] },
            shield.GetRemainingTimespan() - warning);
    }

    void OnShieldDisabled()
    {
        if (_activePeaceShieldId != "")
            Cancel(_activePeaceShieldId);
        _activePeaceShieldId = "";
    }
}
