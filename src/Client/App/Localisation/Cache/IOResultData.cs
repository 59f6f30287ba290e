namespace Vantro.Client.Localization;

public enum IOResultCode
{
    Ok = 0, IOError = 1, SerializationError = 2
}

public enum IOType
{
    Save = 0, Load = 1, Delete = 2
}

/// <summary>How it went with a file of texts.</summary>
public readonly record struct IOResultData(IOResultCode Code, IOType OpType, string Message = "")
{
    public override string ToString() => $"[IOResultData Code={Code}, Message={Message}, OpType={OpType}]";
}
