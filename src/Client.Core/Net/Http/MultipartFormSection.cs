namespace Vantro.Networking.Core;

/// <summary>One part of a form that is sent as "multipart/form-data".</summary>
public class MultipartFormSection
{
    public MultipartFormSection(string name, byte[]? data, string? contentType = null, string? fileName = null)
    {
        Name = name;
        Data = data;
        ContentType = contentType;
        FileName = fileName;
    }

    public string Name { get; }
    public byte[]? Data { get; }
    public string? ContentType { get; }
    public string? FileName { get; }
}
