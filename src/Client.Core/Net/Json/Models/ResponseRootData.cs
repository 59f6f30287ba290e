/*
 * Gives the reply's envelope a constructor that sets its date, version, two codes and message.
 */
namespace Vantro.OrvexPlatform.Models;

public partial class ResponseRootData
{
    public ResponseRootData(string date, string version, int code, int httpCode, string message)
    {
        Date = date;
        Version = version;
        Code = code;
        HttpCode = httpCode;
        Message = message;
    }
}
