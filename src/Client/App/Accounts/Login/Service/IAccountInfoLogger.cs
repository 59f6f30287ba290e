using System.Text;
using Newtonsoft.Json;

namespace Vantro.Engine.Login;

/// <summary>Writes an account record as JSON: for logs without its credentials and sessions, whole for a developer's export.</summary>
public static class IAccountInfoLogger
{
    const int InitialCapacity = 256;

    static StringBuilder? _builder;

    public static string ToJson(this IAccountInfo data, bool pretty) => Write(data, pretty, IAuthenticationPlatformExtensions.Masked);

    /// <summary>Shows everything. Never for a log.</summary>
    public static string ToFullJson(this IAccountInfo data, bool pretty) => Write(data, pretty, static secret => secret);

    public static void Release() => _builder = null;

    static string Write(IAccountInfo data, bool pretty, System.Func<string, string> secret)
    {
        (string Name, string Value)[] fields =
        [
            ("UserId", Quoted(data.UserId)),
            ("Email", Quoted(data.Email)),
            ("Password", Quoted(secret(data.Password))),
            ("AdhocUsername", Quoted(data.AdHocUsername)),
            ("AdhocPassword", Quoted(secret(data.AdHocPassword))),
            ("AuthSource", Quoted(data.AuthSource)),
            ("PreventAssociation", data.PreventAssociation ? "true" : "false"),
            ("MasterAccountId", Quoted(data.MasterAccountId)),
            ("MasterSessionId", Quoted(secret(data.MasterSessionId))),
            ("InstanceAccountId", Quoted(data.InstanceAccountId)),
            ("InstanceSessionId", Quoted(secret(data.InstanceSessionId))),
            ("ServerInstanceId", data.ServerInstanceId.ToString()),
            ("LanguageCode", Quoted(data.LanguageCode)),
            ("UserDisplayName", Quoted(data.UserDisplayName)),
        ];
        _builder ??= new StringBuilder(InitialCapacity);
        _builder.Clear().Append(pretty ? "{\n" : "{");
        for (int i = 0; i < fields.Length; i++)
        {
            string separator = i < fields.Length - 1 ? "," : "";
            _builder.Append(pretty ? $"    \"{fields[i].Name}\" : {fields[i].Value}{separator}\n" : $"\"{fields[i].Name}\":{fields[i].Value}{separator}");
        }
        return _builder.Append('}').ToString();
    }

    static string Quoted(string text) => JsonConvert.ToString(text ?? "");
}
