namespace Brimquaver.State;

public sealed partial class LibHunting
{
    /// <summary>How far the player has come in one hunt. A part costs a life, and gives it back when it is won.</summary>
    public sealed class Data : JsonSupport
    {
        public const int kMaxLives = 3;

        /// <summary>Seconds until a lost life is back.</summary>
        public const int kAutoReplenishPeriod = UTime.kSecInDay;

        /// <summary>Soul coins for all lives. Whoever offers it takes them.</summary>
        public const int kReplenishPrice = 50;

        /// <summary>The parts pay 1, 2 and 3 trophies in turn.</summary>
        public const int kMaxTrophies = 3;

        /// <summary>Since when the next life is on its way back, in seconds since 1970. 0 with all lives.</summary>
        public readonly Long ts = new(0);

        /// <summary>Completed parts.</summary>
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

        /// <summary>What the current part pays, as the souls below.</summary>
        public int GetTrophiesCount() => levelIndex.v % kMaxTrophies + 1;

        /// <summary>What the last part has paid. 0 before the first.</summary>
        public int GetPreviousTrophiesCount() => (levelIndex.v - 1) % kMaxTrophies + 1;

        public int GetSoulsCount() => 1000 + 50 * levelIndex.v;

        public int GetDifficulty() => levelIndex.v + 1;

        public int GetCardsCount() => I.GetCardsCount(Hunt);

        public bool HasEnoughtCards() => levelIndex < GetCardsCount();

        /// <summary>A life is on its way back.</summary>
        public bool IsTsReplenishHealth() => lives < kMaxLives;

        /// <summary>Seconds until it is there.</summary>
        public long GetRefreshTimeLeft() => ts.v + kAutoReplenishPeriod - UTime.NowSeconds();

        /// <summary>Takes back the lives that are due. Saves nothing.</summary>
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

        /// <summary>For a part that begins.</summary>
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
            new Transaction(Transaction.ID.HUNTING_BURN_LIFE, ("mode", HuntId), ("lives", lives.v)).Save(TakeTime);
        }

        /// <summary>For a part that is won. Pays for it and goes on to the next.</summary>
        public void Complete()
        {
            LibCurrency.I.Add(LibCurrency.Type.HUNT_TROPHIES, GetTrophiesCount(), isSave: true);
            LibCurrency.I.Add(LibCurrency.Type.SOULS, GetSoulsCount(), isSave: true);
            levelIndex.v++;
            AddLife();
            I.SaveData();
            new Transaction(Transaction.ID.HUNTING_SUCCESS, HuntId).Save(TakeTime);
        }

        /// <summary>Gives back all lives. The caller has taken the price, unless an ad has paid.</summary>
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

        /// <summary>Neither a file nor a clock that was wrong keeps a life from coming back. Answers whether one would have.</summary>
        internal bool MendLives()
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

        /// <summary>The server's clock counts, unless its answer is about lives that have come back or gone since.</summary>
        void TakeTime(JsonValue result)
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
