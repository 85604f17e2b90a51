namespace Pebblewick;

// The services that events go to. They are names only, since the game comes with none of them.

public abstract class AnalyticsGA;

public abstract class AnalyticsFirebase;

public abstract class AnalyticsFB;

public abstract class AnalyticsAF;

public abstract class AnalyticsTenjin;
