namespace Vantro.Networking.Core;

public interface IRequestAnalyser
{
    void AnalyseHttpResponseAndRequest(HttpResponse response);
}
