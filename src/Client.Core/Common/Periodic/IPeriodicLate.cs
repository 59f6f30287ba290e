namespace Vantro.Client.Core;

/// <summary>Wants an update now and then, after those of the frame.</summary>
public interface IPeriodicLate
{
    void PeriodicLateUpdate();
}
