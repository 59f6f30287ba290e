using System;

namespace Vantro.OrvexServer.Models;

public interface IMutableExpireTimerData : IExpireTimerData, IMutableTimerData
{
    void SetExpireNotification(TimeSpan timeBeforeEnd);

    /// <param name="percentBeforeEnd">A share of the whole time: 0.1 for its last tenth.</param>
    void SetExpireNotification(float percentBeforeEnd);
}
