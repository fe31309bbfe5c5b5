CREATE TABLE DatabaseSettings (
  field1 TEXT, field2 TEXT
);
CREATE TABLE settings (
  dbversion INTEGER
);
CREATE TABLE Discs (
  ChartTW Integer, ChartLW Integer, SalesLW Numeric DEFAULT (0), TotalSales NUMERIC DEFAULT (0), Wks Numeric,
  Title Text, Artist Text, DiscFormat Text, Peak Numeric, Quality NUMERIC, Genre STRING, WkRelease NUMERIC,
  Released BOOLEAN, Player INTEGER, musicvideo BOOLEAN, mvquality NUMERIC, weekRelease NUMERIC, yearRelease NUMERIC,
  peakWeek NUMERIC, extraSales NUMERIC, SinglefromAlbum BOOLEAN, SalesLWLocal INTEGER DEFAULT 0,
  SalesLWUSA INTEGER DEFAULT 0, SalesLWUK INTEGER DEFAULT 0, SalesLWEU INTEGER DEFAULT 0,
  TotalSalesLocal INTEGER DEFAULT 0, TotalSalesUSA INTEGER DEFAULT 0, TotalSalesUK INTEGER DEFAULT 0,
  TotalSalesEU INTEGER DEFAULT 0, maxLocal INTEGER, maxUSA INTEGER, maxUK INTEGER, maxEU INTEGER, PeakLocal INTEGER,
  PeakUSA INTEGER, PeakUK INTEGER, PeakEU INTEGER, ChartTWLocal INTEGER, ChartTWUSA INTEGER, ChartTWUK INTEGER,
  ChartTWEU INTEGER, ChartLWLocal INTEGER, ChartLWUSA INTEGER, ChartLWUK INTEGER, ChartLWEU INTEGER,
  extraLocal NUMERIC DEFAULT 0, extraUSA NUMERIC DEFAULT 0, extraUK NUMERIC DEFAULT 0, extraEU NUMERIC DEFAULT 0,
  ChartPeakUSA INTEGER, ChartPeakLocal INTEGER, ChartPeakUK INTEGER, ChartPeakEU INTEGER, PopLocal NUMERIC,
  PopUSA NUMERIC, PopUK NUMERIC, PopEU NUMERIC, ReviewLocal INTEGER, ReviewUSA INTEGER, ReviewUK INTEGER,
  ReviewEU INTEGER, VideoLocal NUMERIC, VideoUSA NUMERIC, VideoUK NUMERIC, VideoEU NUMERIC,
  StreamsLWLocal INTEGER DEFAULT 0, StreamsLWUSA INTEGER DEFAULT 0, StreamsLWUK INTEGER DEFAULT 0,
  StreamsLWEU INTEGER DEFAULT 0, SinglefromEP BOOLEAN, VIdeoWkRelease INTEGER, ChartWkLocal INTEGER DEFAULT 0,
  ChartWkUSA INTEGER DEFAULT 0, ChartWkUK INTEGER DEFAULT 0, ChartWkEU INTEGER DEFAULT 0, ContractID NUMERIC
);
CREATE TABLE songs (
  Band TEXT, Player Bool DEFAULT 0, Song STRING, Genre STRING, WrittenQuality NUMERIC, RecordedQuality NUMERIC,
  Subject TEXT, Recorded BOOLEAN DEFAULT 0, Recording BOOLEAN DEFAULT 0, Single BOOLEAN DEFAULT 0,
  Album BOOLEAN DEFAULT 0, AlbumTitle TEXT, SingleTitle TEXT, AlbumOrder INTEGER, SingleOrder INTEGER,
  tempOrder INTEGER, TotalStreamsLocal INTEGER DEFAULT 0, TotalStreamsUSA INTEGER DEFAULT 0,
  TotalStreamsUK INTEGER DEFAULT 0, TotalStreamsEU INTEGER DEFAULT 0, StreamsLWLocal INTEGER DEFAULT 0,
  StreamsLWUSA INTEGER DEFAULT 0, StreamsLWUK INTEGER DEFAULT 0, StreamsLWEU INTEGER DEFAULT 0, Weeks INTEGER,
  WeeksModifier NUMERIC, ChartPeakLocal INTEGER, ChartPeakUSA INTEGER, ChartPeakUK INTEGER, ChartPeakEU INTEGER,
  ChartTWLocal INTEGER, ChartTWUSA INTEGER, ChartTWUK INTEGER, ChartTWEU INTEGER, ChartLWLocal INTEGER,
  ChartLWUSA INTEGER, ChartLWUK INTEGER, ChartLWEU INTEGER, maxStreamsLocal INTEGER DEFAULT 0,
  maxStreamsUSA INTEGER DEFAULT 0, maxStreamsUK INTEGER DEFAULT 0, maxStreamsEU INTEGER DEFAULT 0,
  extraLocal INTEGER DEFAULT 0, extraUSA INTEGER DEFAULT 0, extraUK INTEGER DEFAULT 0, extraEU INTEGER DEFAULT 0,
  PopUSA INTEGER, PopLocal INTEGER, PopUK INTEGER, PopEU INTEGER, Released BOOL DEFAULT 0, EP BOOLEAN DEFAULT 0,
  ChartWkLocal INTEGER DEFAULT 0, ChartWkUSA INTEGER DEFAULT 0, ChartWkUK INTEGER DEFAULT 0,
  ChartWkEU INTEGER DEFAULT 0
);
CREATE TABLE bands (
  name TEXT, genre TEXT, company TEXT, whenDate INTEGER, whereLocation TEXT, USAPop INTEGER, CAPop INTEGER,
  LocalPop INTEGER, UKPop INTEGER, EUPop INTEGER, OCPop INTEGER, ASPop INTEGER, talent INTEGER, creativity INTEGER,
  sexappeal INTEGER, songwriting INTEGER, singing INTEGER, rapping INTEGER, screaming INTEGER, dancing INTEGER,
  popular INTEGER, classical INTEGER, live INTEGER, urban INTEGER, commercial INTEGER, indie INTEGER,
  production INTEGER
);
CREATE TABLE bandmembers (
  name TEXT, firstname TEXT, lastname TEXT, age INTEGER, gender TEXT, role TEXT, bandpos INTEGER, health NUMERIC,
  creativity NUMERIC, happiness NUMERIC, talent NUMERIC, chemistry INTEGER, player BOOLEAN, singing INTEGER,
  rapping INTEGER, screaming INTEGER, dancing INTEGER, songwriting INTEGER, producing INTEGER, commercial INTEGER,
  urban INTEGER, indie INTEGER, popular INTEGER, classical INTEGER, LocalPop NUMERIC DEFAULT 0,
  USAPop NUMERIC DEFAULT 0, UKPop NUMERIC DEFAULT 0, EUPop NUMERIC DEFAULT 0, CoreFollowersLocal INTEGER DEFAULT 0,
  CoreFollowersUSA INTEGER DEFAULT 0, CoreFollowersUK INTEGER DEFAULT 0, CoreFollowersEU INTEGER DEFAULT 0
);
CREATE TABLE Contracts (
  ContractID INTEGER PRIMARY KEY AUTOINCREMENT, RecordLabel TEXT, Advance INTEGER, Royalties NUMERIC,
  AlbumsLeft INTEGER, Active BOOLEAN
);
CREATE TABLE RecentDeclines (
  tString TEXT, tVar NUMERIC, tVar2 NUMERIC, WeeksLeft INTEGER
);
CREATE TABLE Events (
  EventMessage TEXT, Color TEXT
);
CREATE TABLE GlobalDesk (
  weekTotal INTEGER
);
CREATE TABLE Inventory (
  ItemTitle TEXT, Category TEXT
);
CREATE TABLE mediaevents (
  Media TEXT, PromoTrigger INTEGER, PromoId TEXT
);

INSERT INTO DatabaseSettings VALUES ('SoundOn', '1');
INSERT INTO settings VALUES (1);
INSERT INTO GlobalDesk VALUES (30);
INSERT INTO Inventory VALUES ('Shared Flat', 'Home');
INSERT INTO bandmembers (name, firstname, lastname, age, gender, role, bandpos, health, creativity, happiness, talent, chemistry, player, singing, songwriting, LocalPop, USAPop, UKPop, EUPop) VALUES
  ('Ana Old', 'Ana', 'Old', 24, 'Female', 'Singer', 1, 90, 80, 70, 60, 50, 1, 55, 45, 20, 40, 10, 10),
  ('Ben Drummer', 'Ben', 'Drummer', 25, 'Male', 'Drummer', 2, 90, 80, 70, 60, 50, 0, 5, 5, 20, 40, 10, 10);
INSERT INTO bands (name, genre, company, whenDate, whereLocation, USAPop, CAPop, LocalPop, UKPop, EUPop, OCPop, ASPop, talent) VALUES
  ('Ana Old', 'Pop', 'Unsigned', 2020, 'USA', 40, 5, 20, 10, 10, 5, 5, 60),
  ('The Old Rivals', 'Punk', 'Scene ', 2001, 'UK', 50, 40, 45, 70, 60, 30, 25, 75);
INSERT INTO Contracts (RecordLabel, Advance, Royalties, AlbumsLeft, Active) VALUES ('Global', 5000, 0.15, 2, 1);
INSERT INTO songs (Band, Player, Song, Genre, WrittenQuality, RecordedQuality, Subject, Recorded, Single, Album, AlbumTitle, AlbumOrder, Released, Weeks, WeeksModifier, TotalStreamsUSA, StreamsLWUSA, maxStreamsUSA, PopUSA) VALUES
  ('Ana Old', 1, '007', 'Pop', 61.5, 60, 'Love', 1, 1, 0, NULL, NULL, 1, 20, 20, 90000, 1000, 500000, 40),
  ('Ana Old', 1, 'Harbour', 'Pop', 70, 66, 'Love', 1, 1, 1, 'First Light', 1, 1, 8, 8, 40000, 3000, 500000, 40),
  ('Ana Old', 1, 'Deep Water', 'Pop', 55, 50, 'No such subject', 1, 0, 1, 'First Light', 2, 1, 4, 4, 2000, 500, 300000, 40),
  ('Ana Old', 1, 'Tomorrow', 'Pop', 55, 52, 'Love', 1, 1, 0, NULL, NULL, 0, 0, 1, 0, 0, 300000, 40),
  ('The Old Rivals', 0, 'Distant', 'Punk', 80, 82, 'War', 1, 1, 0, NULL, NULL, 1, 10, 10, 700000, 30000, 900000, 50);
INSERT INTO Discs (Title, Artist, DiscFormat, Genre, Quality, Player, Released, Wks, WkRelease, weekRelease, yearRelease, TotalSalesUSA, SalesLWUSA, maxUSA, PeakUSA, ReviewUSA, PopUSA, musicvideo, mvquality, ContractID) VALUES
  ('007', 'Ana Old', 'Single', 'Pop', 60, 1, 1, 20, 10, 10, 1, 12000, 100, 9000, 2, 60, 40, 1, 58, 1),
  ('Harbour', 'Ana Old', 'Single', 'Pop', 66, 1, 1, 8, 22, 22, 1, 3000, 300, 9000, 2, 66, 40, 0, 0, 1),
  ('First Light', 'Ana Old', 'Album', 'Pop', 58, 1, 1, 4, 26, 26, 1, 2500, 900, 5000, 2, 58, 40, 0, 0, 1),
  ('Tomorrow', 'Ana Old', 'Single', 'Pop', 52, 1, 0, 0, 33, 33, 1, 0, 0, 5000, 2, 52, 40, 0, 0, 1),
  ('Distant', 'The Old Rivals', 'Single', 'Punk', 82, 0, 1, 10, 20, 20, 1, 90000, 5000, 40000, 3, 82, 50, 0, 0, NULL);
