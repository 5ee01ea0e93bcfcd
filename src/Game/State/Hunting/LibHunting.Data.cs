namespace Brimquaver.State;

public sealed partial class LibHunting
{
    /// <summary>The player's progress in one hunt. Starting a part costs a life, and winning it returns the life.</summary>
    public sealed class Data : JsonSupport
    {
        public const int kMaxLives = 3;

        /// <summary>Seconds to regenerate one life.</summary>
        public const int kAutoReplenishPeriod = UTime.kSecInDay;

        /// <summary>The price of refilling all lives, in soul coins. The caller charges it.</summary>
        public const int kReplenishPrice = 50;

        /// <summary>The most trophies that a part pays. Parts cycle through 1, 2 and 3.</summary>
        public const int kMaxTrophies = 3;

        /// <summary>The Unix time at which the next life began to regenerate, or 0 if lives are full.</summary>
        public readonly Long ts = new(0);

        /// <summary>The number of completed parts.</summary>
        public readonly Int levelIndex = new(0);
        public readonly Int lives = new(kMaxLives);

        public Data()
        {
            _dataBinder.Add("part", levelIndex, 0);
            _dataBinder.Add("lives", lives, 0);
            _dataBinder.Add("ts", ts, 0);
        }

        Type Hunt => I._datas.FirstOrDefault(hunt => hunt.Value == this).Key;

        string HuntId => Hunt.ToString();

        /// <summary>Returns the trophies that the current part pays.</summary>
        public int GetTrophiesCount() => levelIndex.v % kMaxTrophies + 1;

        /// <summary>Returns the trophies that the previous part paid, or 0 before the first.</summary>
        public int GetPreviousTrophiesCount() => (levelIndex.v - 1) % kMaxTrophies + 1;

        public int GetSoulsCount() => 1000 + 50 * levelIndex.v;

        public int GetDifficulty() => levelIndex.v + 1;

        public int GetCardsCount() => I.GetCardsCount(Hunt);

        public bool HasEnoughtCards() => levelIndex < GetCardsCount();

        /// <summary>Returns true if a life is regenerating.</summary>
        public bool IsTsReplenishHealth() => lives < kMaxLives;

        /// <summary>Returns the seconds until the next life.</summary>
        public long GetRefreshTimeLeft() => ts.v + kAutoReplenishPeriod - UTime.NowSeconds();

        /// <summary>Adds the lives that have regenerated, without saving. Returns true if there were any.</summary>
        public bool TryRefresh()
        {
            if (ts.v == 0 || GetRefreshTimeLeft() > 0)
            {
                return false;
            }
            while (ts.v > 0 && GetRefreshTimeLeft() <= 0)
            {
                AddLife();
                ts.v += IsTsReplenishHealth() ? kAutoReplenishPeriod : 0;
            }
            return true;
        }

        /// <summary>Spends a life to start a part.</summary>
        public void RemoveLife()
        {
            if (lives.v <= 0)
            {
                return;
            }
            if (!IsTsReplenishHealth())
            {
                ts.v = UTime.NowSeconds();
            }
            lives.v--;
            I.SaveData();
            new Transaction(Transaction.ID.HUNTING_BURN_LIFE, ("mode", HuntId), ("lives", lives.v)).Save(ApplyServerTime);
        }

        /// <summary>Pays the rewards of a won part, returns its life and advances to the next part.</summary>
        public void Complete()
        {
            LibCurrency.I.Add(LibCurrency.Type.HUNT_TROPHIES, GetTrophiesCount(), isSave: true);
            LibCurrency.I.Add(LibCurrency.Type.SOULS, GetSoulsCount(), isSave: true);
            levelIndex.v++;
            AddLife();
            I.SaveData();
            new Transaction(Transaction.ID.HUNTING_SUCCESS, HuntId).Save(ApplyServerTime);
        }

        /// <summary>Refills all lives. The caller has charged the price, unless an ad paid for it.</summary>
        public void OnReplenishLivesPurchased(bool isAd)
        {
            if (isAd && !I.TryTakeAd())
            {
                return;
            }
            lives.v = kMaxLives;
            ts.v = 0;
            I.SaveData();
            new Transaction(Transaction.ID.HUNTING_REFRESH, ("mode", HuntId), ("is_purchase", !isAd)).Save();
        }

        /// <summary>Repairs a life count or timestamp made invalid by a damaged file or a wrong clock. Returns true if anything changed.</summary>
        internal bool RepairLives()
        {
            long now = UTime.NowSeconds();
            bool isChanged = lives.TryChange(lives.v.Clamp(0, kMaxLives));
            if (!IsTsReplenishHealth())
            {
                return ts.TryChange(0) || isChanged;
            }
            return ts.v <= 0 || ts.v > now ? ts.TryChange(now) : isChanged;
        }

        void AddLife()
        {
            lives.v = Math.Min(lives.v + 1, kMaxLives);
            if (!IsTsReplenishHealth())
            {
                ts.v = 0;
            }
        }

        /// <summary>Applies the server's timestamp, unless no life is regenerating any more.</summary>
        void ApplyServerTime(JsonValue result)
        {
            long time = result.GetLong("ts", 0);
            if (time > 0 && IsTsReplenishHealth())
            {
                ts.v = time;
                I.SaveData();
            }
        }
    }
}
