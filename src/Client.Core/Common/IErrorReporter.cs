namespace Vantro.Client.Core;

/// <summary>Takes notes on the way to a crash, for its report.</summary>
public interface IErrorReporter
{
    void LeaveBreadcrumb(string breadCrumb);
    void AddToTab(string tabName, string attributeName, string attributeValue);
}
