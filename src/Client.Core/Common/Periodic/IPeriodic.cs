namespace Vantro.Client.Core;

/// <summary>Wants an update now and then, not in every frame.</summary>
public interface IPeriodic
{
    void PeriodicUpdate();
}
