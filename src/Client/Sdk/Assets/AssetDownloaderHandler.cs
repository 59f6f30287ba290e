using System;
using System.Collections;

namespace Halvane;

public class AssetDownloaderHandler : IAssetDownloader
{
    readonly IRetryEngine _retryEngine;
    readonly IHalvaneWebRequestFactory _webRequestFactory;
    readonly IBackgroundWork _backgroundWork;

    public AssetDownloaderHandler(
        IRetryEngineBuilder retryEngineBuilder, IHalvaneWebRequestFactory webRequestFactory, IRandomGenerator random, IBackgroundWork backgroundWork)
    {
        (_webRequestFactory, _backgroundWork) = (webRequestFactory, backgroundWork);
        _retryEngine = retryEngineBuilder.With(new RetryBuilder(random)
            .WithRetryPolicyStrategy(BackOffStrategies.Exponential)
            .WithBaseDelay(TimeSpan.FromSeconds(AssetsRemoteConfig.DownloadRetryBaseDelay))
            .WithMaxDelay(TimeSpan.FromSeconds(AssetsRemoteConfig.DownloadRetryMaxDelay))
            .WithFastFirst(true)
            .Build()).Build();
    }

    public void DownloadFromURL(string url, Action<byte[]> onDownloadSuccess, Action onDownloadError)
    {
        Func<Action<RetryResult>, DownloadInfo, IEnumerator> attempt = Download;
        _backgroundWork.ExecuteInMainThreadRoutine(_retryEngine.RunRoutine(attempt, new DownloadInfo(onDownloadSuccess, onDownloadError, url)));
    }

    IEnumerator Download(Action<RetryResult> report, DownloadInfo info)
    {
        var result = new RetryResult
        {
            routineResult = RoutineResult.OK,
            onFailure = () =>
            {
                ZRLogger.LogWarning("[Assets] Error downloading file from: " + info.URL);
                info.OnFailure();
            }
        };
        using var request = _webRequestFactory.GetWebRequest(info.URL);
        yield return request.SendWebRequest();
        if (request.isNetworkError)
            result.routineResult = RoutineResult.ERROR_RETRAYABLE;
        else if (request.isHttpError)
            result.routineResult = RoutineResult.ERROR_NO_RETRAYABLE;
        else
            info.OnSuccess(request.Data);
        report(result);
    }
}
