namespace Halvane;

public interface IAnalyticsEventApi
{
    void TrackDeviceProperty(string propertyName, object propertyValue);
}
