using System;
using System.Linq;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Vantro.OrvexPlatform.Models;

/// <summary>Why a file could not be moved to or from the store.</summary>
public class S3Error : GSError
{
    /// <summary>The client saw itself that it won't do.</summary>
    public S3Error(string clientSideErrorMessage)
        : base((int)S3ErrorCode.ClientSideError, clientSideErrorMessage, "S3", "", ErrorType.S3, "", (int)S3ErrorCode.ClientSideError) =>
        ErrorCode = S3ErrorCode.ClientSideError;

    /// <param name="errorXML">The reply of the store, which names the error.</param>
    public S3Error(string requestUrl, string errorXML, int httpResponseCode) : base(0, null, "S3", requestUrl, ErrorType.S3, null, httpResponseCode)
    {
        try
        {
            Read(XDocument.Parse(errorXML));
        }
        catch (XmlException exception)
        {
            Debug.LogErrorFormat("Error occurred parsing the S3 errorXML body (Error: {0}, Body: {1})", exception.Message, SecretMask.Apply(errorXML));
        }
    }

    public S3ErrorCode ErrorCode { get; private set; } = S3ErrorCode.Unknown;

    /// <summary>What the store was asked for.</summary>
    public string Resource { get; private set; } = "";

    protected override void BuildSpecificErrorMessage(StringBuilder builder) => builder.Append($"S3ErrorCode=`{ErrorCode}`, Resource=`{Resource}`\n");

    void Read(XDocument reply)
    {
        if (Text("Code") is { } name)
        {
            ErrorCode = Enum.GetNames<S3ErrorCode>().Contains(name) ? Enum.Parse<S3ErrorCode>(name) : S3ErrorCode.Unknown;
            Code = (int)ErrorCode;
        }
        Message = Text("Message") ?? "";
        Resource = Text("Resource") ?? "";
        TransactionId = Text("RequestId") ?? "";

        string? Text(string element) => reply.Descendants().FirstOrDefault(found => found.Name.LocalName == element)?.Value;
    }
}
