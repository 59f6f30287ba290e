/*
 * Redeclares with setters what IAccountInfo offers for reading. Each member is marked new because
 * it hides the inherited one of the same name, so code that is handed an IAccountInfo reads the
 * same record that the login fills.
 */
namespace Vantro.Engine.Login.Core;

public interface IMutableAccountInfo : IAccountInfo
{
    new string MasterAccountId { get; set; }
    new string InstanceAccountId { get; set; }
    new int ServerInstanceId { get; set; }
    new string MasterSessionId { get; set; }
    new string InstanceSessionId { get; set; }
    new object? ExtraPayload { get; set; }
    new string AuthSource { get; set; }
    new string LanguageCode { get; set; }
    new bool PreventAssociation { get; set; }
    new string UserId { get; set; }
    new string UserDisplayName { get; set; }
    new string Email { get; set; }
    new string Password { get; set; }
    new string AdHocUsername { get; set; }
    new string AdHocPassword { get; set; }
}
