import './lib/platform/back-handler';
import 'expo-router/entry';
