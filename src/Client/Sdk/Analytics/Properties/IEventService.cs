namespace Halvane;

public interface IEventService
{
    void TrackStandardProperties();
}
