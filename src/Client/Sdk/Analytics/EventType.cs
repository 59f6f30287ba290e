namespace Halvane;

public enum EventType
{
    Game, DeviceProperty, UnregisterDeviceProperty, ClearDeviceProperties, ABTest, Business, Advertisement, Error, Custom, Performance
}
