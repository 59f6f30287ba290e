using System;

namespace Halvane;

public interface IClockProvider
{
    DateTime GetServerTime();
    DateTime GetDeviceTime();
}
