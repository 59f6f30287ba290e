using System;

namespace Halvane;

public class HalvaneSDKException : Exception
{
    public HalvaneSDKException()
    {
    }

    public HalvaneSDKException(string message) : base(message)
    {
    }

    public HalvaneSDKException(string message, Exception innerException) : base(message, innerException)
    {
    }
}
