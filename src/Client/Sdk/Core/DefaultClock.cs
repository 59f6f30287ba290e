using System;

namespace Halvane;

public class DefaultClock : IClockProvider
{
    public DateTime GetServerTime() => DateTimeExt.DeviceNow;
    public DateTime GetDeviceTime() => DateTimeExt.DeviceNow;
}
