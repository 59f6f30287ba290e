using System;
using System.Collections.Generic;
using System.IO;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Services;

/// <summary>The latest game information. A newer one is merged into it, so that screens keep the servers they watch.</summary>
public class GatewayDataContainer : IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>
{
    ProductInfoHolder? _latestGameInfo;
    DateTime _latestGameInfoTimestamp;

    public ProductInfoHolder? GameInfo
    {
        get => _latestGameInfo;
        set
        {
            _latestGameInfo = value;
            _latestGameInfoTimestamp = value == null ? DateTime.MinValue : DateTimeUtils.UtcNow;
        }
    }

    /// <param name="maxFreshnessDuration">Seconds.</param>
    public bool IsGameInfoFresh(int maxFreshnessDuration) =>
        maxFreshnessDuration >= 1 && _latestGameInfo != null && (int)(DateTimeUtils.UtcNow - _latestGameInfoTimestamp).TotalSeconds < maxFreshnessDuration;

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type != EntityGroup.Types.Type.GameInfo)
        {
            Debug.LogErrorFormat("GatewayService::ParseBinaryObject() - unsupported type ({0}) received.", entityGroup.Type);
            return;
        }

        // What can't be read fails the request: a copy of it that was kept would keep the player out for ever.
        ProductInfoHolder refreshed = ProductInfoHolder.Parser.ParseFrom(entityGroup.Group);
        if (refreshed.Product == null && _latestGameInfo?.Product == null)
            throw new InvalidDataException("The game information names no product.");
        if (_latestGameInfo?.Product == null)
            _latestGameInfo = refreshed;
        else if (refreshed.Product != null)
            Refresh(_latestGameInfo, refreshed);
        _latestGameInfoTimestamp = DateTimeUtils.UtcNow;
    }

    /// <summary>The list keeps its servers: new ones wait until it is fetched anew.</summary>
    static void Refresh(ProductInfoHolder latest, ProductInfoHolder refreshed)
    {
        Product product = latest.Product;
        uint oldStatus = product.Status;
        List<Instance> instances = product.Instances.ToList();
        // The newest times of the texts are the ones that count.
        if (refreshed.CacheHints != null)
            latest.CacheHints = null;
        latest.MergeFrom(refreshed);
        product.Status = refreshed.Product.Status;
        foreach (Instance instance in instances)
            if (refreshed.Product.TryGetInstance(instance.Id, out Instance? news))
                Refresh(instance, news);
        product.Instances.Clear();
        product.Instances.Add(instances);
        product.CheckReactivityStatus(oldStatus);
    }

    static void Refresh(Instance instance, Instance news)
    {
        uint status = (uint)instance.Status;
        long maintenance = instance.Maintenance;
        PlayerTransferState transfer = instance.PlayerTransferState?.Clone() ?? new PlayerTransferState();
        instance.MergeFrom(news);
        instance.Status = news.Status;
        instance.Maintenance = news.Maintenance;
        if (news.PlayerTransferState is { Authenticated: true } allowed && instance.PlayerTransferState is { } own)
        {
            own.TransferIn = allowed.TransferIn;
            own.TransferOut = allowed.TransferOut;
        }
        instance.CheckReactivityStatus(status, maintenance, transfer.TransferIn, transfer.TransferOut);
    }
}
