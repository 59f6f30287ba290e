namespace Vantro.Client.Core;

/// <summary>Hands notes to the error reports of the publisher's SDK.</summary>
public class BugsnagReporter : IErrorReporter
{
    public void LeaveBreadcrumb(string breadCrumb) => HalvanePlatform.LeaveErrorReportingBreadcrumb(breadCrumb);

    public void AddToTab(string tabName, string attributeName, string attributeValue) =>
        HalvanePlatform.Instance.SetErrorReportingCustomData(tabName, attributeName, attributeValue);
}
